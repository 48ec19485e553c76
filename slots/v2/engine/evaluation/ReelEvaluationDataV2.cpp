#include "slots/v2/engine/evaluation/ReelEvaluationDataV2.h"

#include <algorithm>

namespace Kelvra::Pyxa::Slot::v2::Framework {

ReelEvaluationDataV2::ReelEvaluationDataV2(const SlotReelV2& reel, std::vector<Symbol> strip)
    : ReelEvaluationDataV2(reel) {
    _ownStrip = std::move(strip);
    _hasOwnStrip = true;
}

void ReelEvaluationDataV2::restart(const SlotReelV2& reel) {
    IsLocked = false;
    Anticipation = false;
    _reel = &reel;
    if (_strip != reel._strip) _strip = reel._strip;
    _hasOwnStrip = false;
    _originalSymbols.clear();
    _visibleRows = 0;
    _targetStop = 0;
}

bool ReelEvaluationDataV2::shows(Symbol symbol) const {
    return std::ranges::any_of(VisibleStops(), [symbol](Symbol visible) { return *visible == *symbol; });
}

void ReelEvaluationDataV2::setTargetStop(int stop) {
    _targetStop = _reel->wrap(stop);
    updateVisibleStops();
}

void ReelEvaluationDataV2::updateVisibleStops() {
    const std::vector<Symbol>& strip = Strip();
    _visibleRows = _reel->Offsets.size();
    if (_visibleStops.size() < _visibleRows) {
        _visibleStops.resize(_visibleRows);
        _visibleStopsIndexes.resize(_visibleRows);
    }
    for (std::size_t row = 0; row < _visibleRows; row++) {
        const int index = _reel->wrap(_targetStop + _reel->Offsets[row]);
        _visibleStops[row] = strip[static_cast<std::size_t>(index)];
        _visibleStopsIndexes[row] = index;
    }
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
    for (std::size_t row = 0; row < _visibleRows; row++) {
        if (_visibleStopsIndexes[row] == symbolIndex) _visibleStops[row] = symbol;
    }
}

void ReelEvaluationDataV2::revertReplacedSymbols(bool (*exclusionCondition)(Symbol replacement)) {
    if (_originalSymbols.empty()) return;
    for (auto [index, original] : _originalSymbols) {
        Symbol& replaced = _ownStrip[static_cast<std::size_t>(index)];
        if (!exclusionCondition || !exclusionCondition(replaced)) replaced = original;
    }
    _originalSymbols.clear();
    updateVisibleStops();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
