/*
 * Builds the data that a win presentation needs: one combination becomes one presentation, and
 * several presentations can be folded into one that shows them together.
 */
#include "slots/v2/engine/win/WinDataV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

WinDataV2 WinDataV2::of(const ComboV2& combo, bool showLines) {
    WinDataV2 data{.ShowLines = showLines};
    if (!combo.Line) return data;
    data.Lines.push_back(combo.Line);
    std::ranges::copy_if(combo.Line->Cells, std::back_inserter(data.Hits), [&](Cell cell) { return combo.hits(cell); });
    return data;
}

WinDataV2 WinDataV2::merge(const std::vector<WinDataV2>& data) {
    WinDataV2 merged{.ShowLines = false};
    for (const WinDataV2& one : data) {
        if (one.ShowLines) merged.Lines.insert(merged.Lines.end(), one.Lines.begin(), one.Lines.end());
        // The check looks into the list that is being filled, so a cell shared by two wins ends up
        // in it once.
        std::ranges::copy_if(one.Hits, std::back_inserter(merged.Hits), [&](Cell cell) { return !merged.hits(cell); });
        merged.ShowLines |= one.ShowLines;
    }
    return merged;
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
