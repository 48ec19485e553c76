#pragma once
#include "engine/scene/Tweens.h"
#include "slots/engine/reels/SlotReelsGroupController.h"

namespace pyxa {

constexpr float prizeFlight = 0.6F;  // seconds

inline bool carriesPrize(const SlotSymbol& symbol) {
    return symbol.factor() > 0;
}

// Copies of the symbols in sight that carry a prize, or are otherwise collected, fly to the target and vanish there.
// Bit i: those of reel i.
TweenSequence flyPrizes(SceneObject& machine, const SlotReelsGroupController& reels, const SceneObject& target,
                        const SlotReelsGroupController::Predicate& isCollected = carriesPrize,
                        std::uint64_t onReels = ~std::uint64_t{0});

// Only what they come with does, from their upper right corners.
TweenSequence flyFromSymbols(SceneObject& machine, const SlotReelsGroupController& reels, const SceneObject& target,
                             const PicturePtr& picture, const SlotReelsGroupController::Predicate& isCollected,
                             std::uint64_t onReels);

// So does a picture from each of these places.
TweenSequence flyFrom(SceneObject& machine, const std::vector<const SceneObject*>& places, const SceneObject& target,
                      const PicturePtr& picture);

// Or from the middle of each of these reels.
TweenSequence flyFromReels(SceneObject& machine, const SlotReelsGroupController& reels, const SceneObject& target,
                           const PicturePtr& picture, std::uint64_t fromReels);

}  // namespace pyxa
