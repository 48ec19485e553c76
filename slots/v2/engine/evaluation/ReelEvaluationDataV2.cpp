#include "slots/v2/engine/evaluation/ReelEvaluationDataV2.h"

#include <algorithm>

namespace Kelvra::Pyxa::Slot::v2::Framework {

ReelEvaluationDataV2::ReelEvaluationDataV2(const SlotReelV2& reel, std::vector<Symbol> strip)
    : ReelEvaluationDataV2(reel) {
    _ownStrip = std::move(strip);
    _hasOwnStrip = true;
}

bool ReelEvaluationDataV2::shows(Symbol symbol) const {
    return std::ranges::any_of(VisibleStops(), [symbol](Symbol visible) { return *visible == *symbol; });
}

void ReelEvaluationDataV2::setTargetStop(int stop) {
    _targetStop = _reel->wrap(stop);
    updateVisibleStops();
}

void ReelEvaluationDataV2::updateVisibleStops() {
    const Symbol* strip = Strip().data();
    _visibleStopsIndexes = _reel->shownAt(_targetStop);
    Kinds kinds{};
    std::size_t row = 0;
    for (int index : _visibleStopsIndexes) {
        const Symbol symbol = strip[index];
        _visibleStops[row] = symbol;
        kinds[row] = symbol->Kind;
        row++;
    }
    _visibleKinds = kinds;
}

void ReelEvaluationDataV2::replaceSymbol(int symbolIndex, Symbol symbol, bool setSymbolAsOriginal) {
    if (!_hasOwnStrip) _ownStrip = *_strip;
    _hasOwnStrip = true;
    Symbol& replaced = _ownStrip.at(static_cast<std::size_t>(symbolIndex));
    auto original = std::ranges::find(_originalSymbols, symbolIndex, &std::pair<int, Symbol>::first);
    if (original == _originalSymbols.end()) {
        _originalSymbols.emplace_back(symbolIndex, setSymbolAsOriginal ? symbol : replaced);
    } else if (setSymbolAsOriginal) {
        original->second = symbol;
    }
    replaced = symbol;
    for (std::size_t row = 0; row < _visibleStopsIndexes.size(); row++) {
        if (_visibleStopsIndexes[row] != symbolIndex) continue;
        _visibleStops[row] = symbol;
        _visibleKinds[row] = symbol->Kind;
    }
}

void ReelEvaluationDataV2::revertSymbols(bool (*exclusionCondition)(Symbol replacement)) {
    for (auto [index, original] : _originalSymbols) {
        Symbol& replaced = _ownStrip[static_cast<std::size_t>(index)];
        if (!exclusionCondition || !exclusionCondition(replaced)) replaced = original;
    }
    _originalSymbols.clear();
    updateVisibleStops();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
