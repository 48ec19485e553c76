/*
 * Bends progress between 0 and 1 by a chosen curve. Most curves come from one "in" form for each
 * family, which is turned round for "out" and halved and joined for "in-out"; flashes have a path
 * of their own. Outside the range the result is exactly 0 or 1.
 */
#include "engine/scene/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {
namespace {

constexpr float pi = std::numbers::pi_v<float>;

// Four parabolas that meet at height 1. At t = 1 / 2.75 the first gives 1, and the second gives
// 0.25 + 0.75.
float bounceOut(float t) {
    if (t < 1 / 2.75F) return 7.5625F * t * t;
    if (t < 2 / 2.75F) return t -= 1.5F / 2.75F, 7.5625F * t * t + 0.75F;
    if (t < 2.5F / 2.75F) return t -= 2.25F / 2.75F, 7.5625F * t * t + 0.9375F;
    return t -= 2.625F / 2.75F, 7.5625F * t * t + 0.984375F;
}

// The "in" form of each family; the others are made from it.
float easeIn(int family, float t, float overshoot, float period = 0.3F) {
    switch (family) {
        case 0:
            return 1 - std::cos(t * pi / 2);
        case 1:
            return t * t;
        case 2:
            return t * t * t;
        case 3:
            return t * t * t * t;
        case 4:
            return t * t * t * t * t;
        case 5:
            return t == 0 ? 0 : std::pow(2.0F, 10 * (t - 1));
        case 6:
            return 1 - std::sqrt(1 - t * t);
        case 7:
            return t == 0 || t == 1 ? t
                                    : -std::pow(2.0F, 10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * pi / period);
        case 8:
            return t * t * ((overshoot + 1) * t - overshoot);
        default:
            return 1 - bounceOut(1 - t);
    }
}

// A zigzag in which odd swings run backwards: with 4 times and t = 0.3, swing is 1.2, so the
// result is 1 - 0.2 = 0.8.
float flash(float t, float times) {
    const float swing = t * std::ceil(times);
    const float part = swing - std::floor(swing);
    return static_cast<int>(swing) % 2 == 0 ? part : 1 - part;
}

}  // namespace

float eased(Ease ease, float t, float overshoot) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Unset) ease = Ease::OutQuad;
    if (ease == Ease::Linear) return t;
    if (ease >= Ease::Flash) {
        const float faded = ease == Ease::InFlash    ? t
                            : ease == Ease::OutFlash ? 1 - t
                            : ease == Ease::Flash    ? 1
                                                     : 1 - std::abs(2 * t - 1);
        return flash(t, overshoot) * faded;
    }
    // Relies on the enum's order of In, Out, InOut within each family: InOutCubic gives 8, so
    // family 2 and remainder 2.
    const int number = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    const int family = number / 3;
    switch (number % 3) {
        case 0:
            return easeIn(family, t, overshoot);
        case 1:
            return 1 - easeIn(family, 1 - t, overshoot);
        default:  // Back and Elastic swing as far as alone, though each has only half the way
            overshoot *= 1.525F;
            // Both halves meet at 0.5. A cubic gives 0.5³ / 2 = 0.0625 at t = 0.25 and 0.9375 at
            // 0.75.
            return t < 0.5F ? easeIn(family, 2 * t, overshoot, 0.45F) / 2
                            : 1 - easeIn(family, 2 - 2 * t, overshoot, 0.45F) / 2;
    }
}

}  // namespace engine
