/*
 * Makes the data of a single win from a combination, and joins several wins into one that can be
 * shown at once. A combination without a line yields neither lines nor hits.
 */
#include "slots/engine/win/WinData.h"

namespace pyxa {

WinData WinData::of(const Combo& combo, bool showLines) {
    WinData data{.ShowLines = showLines};
    if (!combo.Line) return data;
    data.Lines.push_back(combo.Line);
    std::ranges::copy_if(combo.Line->Cells, std::back_inserter(data.Hits), [&](Cell cell) { return combo.hits(cell); });
    return data;
}

WinData WinData::merge(const std::vector<WinData>& data) {
    WinData merged{.ShowLines = false};
    const auto isNew = [&](const SlotLine* line) {  // one line may win twice
        return std::ranges::find(merged.Lines, line->Name, &SlotLine::Name) == merged.Lines.end();
    };
    for (const WinData& one : data) {
        // A win that hides its lines adds only its hits.
        if (one.ShowLines) std::ranges::copy_if(one.Lines, std::back_inserter(merged.Lines), isNew);
        // Each cell is checked against what was merged so far, so a cell shared by two wins is
        // kept once.
        std::ranges::copy_if(one.Hits, std::back_inserter(merged.Hits), [&](Cell cell) { return !merged.hits(cell); });
        merged.ShowLines |= one.ShowLines;
    }
    return merged;
}

}  // namespace pyxa
