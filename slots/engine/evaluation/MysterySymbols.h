#pragma once
#include <algorithm>

#include "slots/engine/evaluation/ReelEvaluationData.h"

namespace Kelvra::Pyxa::Slots {

// A mystery symbol on a strip stands for one that each spin draws anew, such as a coin of some value. Each place where
// it stands is given a symbol of its own; machines do that before the reels stop.
template <class Draw>
void revealMysterySymbols(ReelEvaluationData& reel, Symbol mystery, Draw draw) {
    const std::span<const Symbol> strip = reel.Reel().Strip();
    for (std::size_t stop = 0; stop < strip.size(); stop++) {
        if (strip[stop] == mystery) reel.replaceSymbol(static_cast<int>(stop), draw());
    }
}

// The place in the table of the symbol that testers want to be drawn; -1 for any other name.
inline int findByName(const WeightedValues<Symbol>& table, std::string_view name) {
    const auto found = std::ranges::find(table.Values, name, &SlotSymbol::Name);
    return found == table.Values.end() ? -1 : static_cast<int>(found - table.Values.begin());
}

}  // namespace Kelvra::Pyxa::Slots
