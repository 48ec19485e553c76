#pragma once
#include "engine/scene/Tweens.h"
#include "slots/v2/engine/reels/SlotReelsGroupControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

constexpr float prizeFlight = 0.6F;  // seconds

inline bool carriesPrize(const SlotSymbolV2& symbol) {
    return symbol.Factor() > 0;
}

// Copies of the symbols in sight that carry a prize, or are otherwise collected, fly to the target and vanish there.
TweenSequence flyPrizes(SceneObject& machine, const SlotReelsGroupControllerV2& reels, const SceneObject& target,
                        const SlotReelsGroupControllerV2::Predicate& isCollected = carriesPrize);

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
