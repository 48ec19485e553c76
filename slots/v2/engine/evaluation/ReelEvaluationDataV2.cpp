/*
 * Changes the strip of one reel for one spin and can undo it. The first replacement copies the
 * strip, so the reel's own stays as it is, and the original symbols are noted for the way back.
 */
#include "slots/v2/engine/evaluation/ReelEvaluationDataV2.h"

#include <algorithm>

namespace Kelvra::Pyxa::Slot::v2::Framework {

ReelEvaluationDataV2::ReelEvaluationDataV2(const SlotReelV2& reel, std::span<const Symbol> strip)
    : ReelEvaluationDataV2(reel) {
    _ownStrip = ReelStrip(strip, reel.Offsets.front(), reel.Offsets.back());
    _strip = &_ownStrip;
}

bool ReelEvaluationDataV2::shows(Symbol symbol) const {
    for (std::uint64_t kinds = VisibleKinds(); kinds; kinds >>= 8) {
        if (static_cast<std::uint8_t>(kinds) == symbol->Kind) return true;
    }
    return false;
}

void ReelEvaluationDataV2::replaceSymbol(int symbolIndex, Symbol symbol, bool setSymbolAsOriginal) {
    if (_strip != &_ownStrip) _ownStrip = *_strip;
    _strip = &_ownStrip;
    const Symbol replaced = _ownStrip.replace(symbolIndex, symbol);
    // Only the first replacement notes what stood there: after A, B and C on one stop, A comes
    // back, unless C was set as the original.
    auto original = std::ranges::find(_originalSymbols, symbolIndex, &std::pair<int, Symbol>::first);
    if (original == _originalSymbols.end()) {
        _originalSymbols.emplace_back(symbolIndex, setSymbolAsOriginal ? symbol : replaced);
    } else if (setSymbolAsOriginal) {
        original->second = symbol;
    }
}

void ReelEvaluationDataV2::revertSymbols(bool (*exclusionCondition)(Symbol replacement)) {
    for (auto [index, original] : _originalSymbols) {
        const Symbol replacement = Strip()[static_cast<std::size_t>(index)];
        if (!exclusionCondition || !exclusionCondition(replacement)) _ownStrip.replace(index, original);
    }
    // Also forgets the excluded stops, so their replacements stay through later reverts.
    _originalSymbols.clear();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
