#pragma once
#include <vector>

#include "engine/scene/Ease.h"

namespace pyxa {

enum class SpinDirection { UP, DOWN, LEFT, RIGHT };

// How one reel spins, in seconds and pixels.
struct ReelsSpinData {
    float SpinningDelay = 0;  // after the spin began
    float AccelerationDuration = 0.3F;
    engine::Ease StartEasing = engine::Ease::InQuad;
    float SpinningSpeed = 2700;
    float SpinningDuration = 0.8F;   // at full speed, at least
    float AnticipationDuration = 2;  // instead, while a feature is near
    float StoppingDuration = 0.4F;
    float StoppingDistance =
        390;  // that the stop still has to go when the reel begins to land; 0: as far as it is away
    engine::Ease StopEasing = engine::Ease::OutBack;
};

// One for each reel, by its index.
using ReelsSpinProfile = std::vector<ReelsSpinData>;

// Where one reel of a spin is to stop. Those that aren't named don't turn.
struct ReelStop {
    int Reel;
    int Stop;
    bool Anticipates = false;  // turns longer, since a feature is near
};

}  // namespace pyxa
