#pragma once

namespace engine {

// How a movement speeds up and slows down. The numbers stand in configuration assets.
enum class Ease {
    Unset,
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
    Flash,
    InFlash,
    OutFlash,
    InOutFlash
};

constexpr float usualOvershoot = 1.70158F;

// Progress 0 to 1 made uneven. Unset is the game's usual easing, quadratic out. Overshoot is how far the
// Back easings swing past their end, and how often the Flash ones go there and back.
float eased(Ease ease, float progress, float overshoot = usualOvershoot);

}  // namespace engine
