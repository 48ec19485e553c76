#include "slots/v2/engine/game/PrizeLabels.h"

#include "core/utility/StringUtil.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

void writePrizes(const SlotReelsGroupControllerV2& reels, std::int64_t bet) {
    const auto write = [&](ReelSymbolDataV2& symbol) {
        const double coins = symbol.Symbol->Factor() * static_cast<double>(bet);
        symbol.SymbolView().setLabelText(Zimbre::StringUtil::GetUSFormat4Symbols(static_cast<std::int64_t>(coins)));
    };
    reels.ForEachSymbolInStrip(write, [](const SlotSymbolV2& symbol) { return symbol.Factor() > 0; });
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
