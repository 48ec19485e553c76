#include "slots/engine/win/WinData.h"

namespace Kelvra::Pyxa::Slots {

WinData WinData::of(const Combo& combo, bool showLines) {
    WinData data{.ShowLines = showLines};
    if (!combo.Line) return data;
    data.Lines.push_back(combo.Line);
    std::ranges::copy_if(combo.Line->Cells, std::back_inserter(data.Hits), [&](Cell cell) { return combo.hits(cell); });
    return data;
}

WinData WinData::merge(const std::vector<WinData>& data) {
    WinData merged{.ShowLines = false};
    for (const WinData& one : data) {
        if (one.ShowLines) merged.Lines.insert(merged.Lines.end(), one.Lines.begin(), one.Lines.end());
        std::ranges::copy_if(one.Hits, std::back_inserter(merged.Hits), [&](Cell cell) { return !merged.hits(cell); });
        merged.ShowLines |= one.ShowLines;
    }
    return merged;
}

}  // namespace Kelvra::Pyxa::Slots
