/*
 * Gives prize symbols an empty label when their view is built and fills in the amounts later, once
 * a bet is given.
 */
#include "slots/v2/engine/game/PrizeLabels.h"

#include "core/ui/Skin.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

void addPrizeLabel(SceneObject& view, const SlotSymbolV2& symbol) {
    if (!(symbol.Factor() > 0)) return;
    namespace Skin = Zimbre::Skin;
    // All measures follow the view's height: at 100, the label is 30 high, offset by -34, with
    // text of size 27.
    const auto [width, height] = view.place.size;
    Label& prize = Skin::addText(view, "", {0, height * -0.34F}, {width, height * 0.3F}, Skin::golden(height * 0.27F));
    prize.shrinksTo = 10;
    view.get<SymbolViewV2>()->label = prize;
}

void writePrizes(const SlotReelsGroupControllerV2& reels, std::int64_t bet, std::string (*textOf)(std::int64_t)) {
    const auto write = [&](ReelSymbolDataV2& symbol) {
        // The cast below drops fractions: a factor of 2.5 at a bet of 25 gives 62.5, written as
        // 62.
        const double coins = symbol.Symbol->Factor() * static_cast<double>(bet);
        symbol.SymbolView().setLabelText(textOf(static_cast<std::int64_t>(coins)));
    };
    // The same condition as in addPrizeLabel, so only symbols that got a label are written to.
    reels.ForEachSymbolInStrip(write, [](const SlotSymbolV2& symbol) { return symbol.Factor() > 0; });
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
