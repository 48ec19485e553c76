#include "slots/engine/dress/PrizeFlight.h"

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

namespace Kelvra::Pyxa::Slots {

TweenSequence flyPrizes(SceneObject& machine, const SlotReelsGroupController& reels, const SceneObject& target,
                        const SlotReelsGroupController::Predicate& isCollected, std::uint64_t onReels) {
    SceneObject& flight = machine.addChild("Prizes");
    flight.add<Canvas>(60);
    const Vec2 to = flight.toWorld().inverse()(target.worldPosition().xy());
    Tweens& tweens = World::current().tweens();
    TweenSequence together = tweens.sequence();
    const auto fly = [&](ReelSymbolData& symbol) {
        const SymbolView& landed = symbol.View();
        SceneObject& prize = Zimbre::Skin::addObject(flight, "Prize", {}, landed.picture->object().place.size);
        prize.setWorldPosition(landed.object().worldPosition());
        prize.add<Image>(landed.picture->picture);
        if (landed.label) {
            const auto& text = landed.label->object().place;
            Zimbre::Skin::addText(prize, landed.label->text(), text.position.xy(), text.size, landed.label->style())
                .shrinksTo = landed.label->shrinksTo;
        }
        auto& group = prize.add<CanvasGroup>();
        together.join(tweens.move(prize, {to.x, to.y, 0}, prizeFlight));
        together.join(tweens.scale(prize, {0.1F, 0.1F, 1}, prizeFlight));
        together.join(tweens.value<float>(1, 0.2F, prizeFlight, [&group](float alpha) { group.alpha = alpha; }));
    };
    for (const auto& reel : reels.ReelControllers) {
        if ((onReels >> reel->Reel().Index & 1) == 0) continue;
        for (const ReelSymbol& symbol : reel->getCurrentDisplayedSymbols()) {
            if (isCollected(*symbol->Symbol)) fly(*symbol);
        }
    }
    together.with(flight).onComplete([&flight] { flight.destroy(); });
    return together;
}

}  // namespace Kelvra::Pyxa::Slots
