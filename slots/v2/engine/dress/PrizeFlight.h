#pragma once
#include "engine/scene/Tweens.h"
#include "slots/v2/engine/reels/SlotReelsGroupControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

constexpr float prizeFlight = 0.6F;  // seconds

// Copies of the symbols in sight that carry a prize fly to the target and vanish there.
TweenSequence flyPrizes(SceneObject& machine, const SlotReelsGroupControllerV2& reels, const SceneObject& target);

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
