/*
 * Sends copies of pictures from symbols, reels or other places to one target, where they disappear
 * together. Each public function fills a local Flight, which puts the copies into a container of
 * its own and joins their tweens into one sequence; starting it hands that sequence to the caller.
 * The symbols themselves are only read, and the container is destroyed when the sequence
 * completes.
 */
#include "slots/engine/dress/PrizeFlight.h"

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

namespace pyxa {

namespace {

// Things that leave together, grow small and vanish at the target.
class Flight {
public:
    // The target is converted once into the container's own coordinates, so the copies fly to
    // where it was at the start, even if it moves meanwhile.
    Flight(SceneObject& machine, const SceneObject& target)
        : _object(machine.addChild("Prizes")), _to(_object.toWorld().inverse()(target.worldPosition().xy())) {
        _object.add<Canvas>(60);
    }

    SceneObject& add(const PicturePtr& picture, Vec2 size, const SceneObject& from, Vec2 beside = {}) {
        SceneObject& prize = Skin::addObject(_object, "Prize", {}, size);
        // First exactly onto the source, then aside by an offset that is measured in the
        // container's units, not in those of the world.
        prize.setWorldPosition(from.worldPosition());
        prize.place.position = prize.place.position + Vec3{beside.x, beside.y, 0};
        prize.add<Image>(picture);
        auto& group = prize.add<CanvasGroup>();
        Tweens& tweens = World::current().tweens();
        // All three tweens last equally long and run side by side. They end at a tenth of the size
        // and a fifth of the opacity; what is left goes with the container.
        _together.join(tweens.move(prize, {_to.x, _to.y, 0}, prizeFlight));
        _together.join(tweens.scale(prize, {0.1F, 0.1F, 1}, prizeFlight));
        _together.join(tweens.value<float>(1, 0.2F, prizeFlight, [&group](float alpha) { group.alpha = alpha; }));
        return prize;
    }

    TweenSequence start() {
        // The callback refers to the container itself and not to this Flight, which is a local of
        // the caller and gone long before the tweens end.
        _together.with(_object).onComplete([&flight = _object] { flight.destroy(); });
        return _together;
    }

private:
    // Has to stay declared before _to, whose initialiser already uses the container.
    SceneObject& _object;
    const Vec2 _to;
    TweenSequence _together = World::current().tweens().sequence();
};

void forCollected(const SlotReelsGroupController& reels, const SlotReelsGroupController::Predicate& isCollected,
                  std::uint64_t onReels, const std::function<void(const SymbolView&)>& fly) {
    for (const auto& reel : reels.ReelControllers) {
        // The shift binds tighter than the mask: with onReels = 18, binary 10010, only reels 1 and
        // 4 pass. An index must be below 64, the width of the mask.
        if ((onReels >> reel->reel().Index & 1) == 0) continue;
        for (const ReelSymbol& symbol : reel->getCurrentDisplayedSymbols()) {
            if (isCollected(*symbol->Symbol)) fly(symbol->view());
        }
    }
}

}  // namespace

TweenSequence flyPrizes(SceneObject& machine, const SlotReelsGroupController& reels, const SceneObject& target,
                        const SlotReelsGroupController::Predicate& isCollected, std::uint64_t onReels) {
    Flight flight(machine, target);
    forCollected(reels, isCollected, onReels, [&](const SymbolView& landed) {
        SceneObject& prize = flight.add(landed.picture->picture, landed.picture->object().place.size, landed.object());
        // A symbol without a label flies as a bare picture. Otherwise the text becomes a child of
        // the copy, at the same place as in the symbol, and so moves, shrinks and fades with it.
        if (!landed.label) return;
        const auto& text = landed.label->object().place;
        Skin::addText(prize, landed.label->text(), text.position.xy(), text.size, landed.label->style()).shrinksTo =
            landed.label->shrinksTo;
    });
    return flight.start();
}

TweenSequence flyFromSymbols(SceneObject& machine, const SlotReelsGroupController& reels, const SceneObject& target,
                             const PicturePtr& picture, const SlotReelsGroupController::Predicate& isCollected,
                             std::uint64_t onReels) {
    Flight flight(machine, target);
    forCollected(reels, isCollected, onReels, [&](const SymbolView& landed) {
        // Everything is in proportion to the symbol's height: at 100 the picture is 40 wide and
        // sits 29 right of and 28 above the middle, so it reaches to 49 and 48, just inside the
        // corner of a square symbol.
        const float size = landed.picture->object().place.size.y;
        flight.add(picture, Vec2{0.4F, 0.4F} * size, landed.object(), Vec2{0.29F, 0.28F} * size);
    });
    return flight.start();
}

TweenSequence flyFrom(SceneObject& machine, const std::vector<const SceneObject*>& places, const SceneObject& target,
                      const PicturePtr& picture) {
    Flight flight(machine, target);
    for (const SceneObject* place : places) flight.add(picture, {90, 90}, *place);
    return flight.start();
}

TweenSequence flyFromReels(SceneObject& machine, const SlotReelsGroupController& reels, const SceneObject& target,
                           const PicturePtr& picture, std::uint64_t fromReels) {
    std::vector<const SceneObject*> middles;
    for (const auto& reel : reels.ReelControllers) {
        if ((fromReels >> reel->reel().Index & 1) != 0) middles.push_back(&*reel->View->symbolsContainer);
    }
    return flyFrom(machine, middles, target, picture);
}

}  // namespace pyxa
