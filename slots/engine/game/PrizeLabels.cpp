/*
 * Gives symbols with a Factor above 0 a label and fills it with their worth at the current bet.
 */
#include "slots/engine/game/PrizeLabels.h"

#include "core/ui/Skin.h"

namespace Kelvra::Pyxa::Slots {

void addPrizeLabel(SceneObject& view, const SlotSymbol& symbol) {
    if (!(symbol.Factor() > 0)) return;
    namespace Skin = Zimbre::Skin;
    const auto [width, height] = view.place.size;
    Label& prize = Skin::addText(view, "", {0, height * -0.34F}, {width, height * 0.3F}, Skin::golden(height * 0.27F));
    prize.shrinksTo = 10;
    view.get<SymbolView>()->label = prize;
}

void writePrizes(const SlotReelsGroupController& reels, std::int64_t bet, std::string (*textOf)(std::int64_t)) {
    const auto write = [&](ReelSymbolData& symbol) {
        // A factor of 2.5 at a bet of 50 gives 125; the cast below drops any fraction of a coin.
        const double coins = symbol.Symbol->Factor() * static_cast<double>(bet);
        symbol.View().setLabelText(textOf(static_cast<std::int64_t>(coins)));
    };
    // The same condition as in addPrizeLabel, so symbols that got no label are passed over.
    reels.ForEachSymbolInStrip(write, [](const SlotSymbol& symbol) { return symbol.Factor() > 0; });
}

}  // namespace Kelvra::Pyxa::Slots
