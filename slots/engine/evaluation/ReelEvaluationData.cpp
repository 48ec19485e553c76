/*
 * Lets one spin change a reel's strip without touching the strip that the reel shares. The first
 * replacement copies it, and the symbols replaced are remembered by index until they are reverted.
 */
#include "slots/engine/evaluation/ReelEvaluationData.h"

#include <algorithm>

namespace Kelvra::Pyxa::Slots {

ReelEvaluationData::ReelEvaluationData(const SlotReel& reel, std::span<const Symbol> strip)
    : ReelEvaluationData(reel) {
    _ownStrip = ReelStrip(strip, reel.Offsets.front(), reel.Offsets.back());
    _strip = &_ownStrip;
}

bool ReelEvaluationData::shows(Symbol symbol) const {
    // Takes the rows from the lowest byte up: 0x0305 is compared as 5, then 3.
    for (std::uint64_t kinds = VisibleKinds(); kinds; kinds >>= 8) {
        if (static_cast<std::uint8_t>(kinds) == symbol->Kind) return true;
    }
    return false;
}

void ReelEvaluationData::replaceSymbol(int symbolIndex, Symbol symbol, bool setSymbolAsOriginal) {
    if (_strip != &_ownStrip) _ownStrip = *_strip;
    _strip = &_ownStrip;
    const Symbol replaced = _ownStrip.replace(symbolIndex, symbol);
    auto original = std::ranges::find(_originalSymbols, symbolIndex, &std::pair<int, Symbol>::first);
    // Only the first replacement notes what stood there, so after A, B, C a revert brings back A.
    if (original == _originalSymbols.end()) {
        _originalSymbols.emplace_back(symbolIndex, setSymbolAsOriginal ? symbol : replaced);
    } else if (setSymbolAsOriginal) {
        original->second = symbol;
    }
}

void ReelEvaluationData::revertSymbols(bool (*exclusionCondition)(Symbol replacement)) {
    for (auto [index, original] : _originalSymbols) {
        const Symbol replacement = Strip()[static_cast<std::size_t>(index)];
        if (!exclusionCondition || !exclusionCondition(replacement)) _ownStrip.replace(index, original);
    }
    // Excluded replacements lose their note as well, so a later revert leaves them in place.
    _originalSymbols.clear();
}

}  // namespace Kelvra::Pyxa::Slots
