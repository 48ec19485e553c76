#pragma once
#include <array>

#include "slots/v2/engine/math/SlotReelV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// One reel in the result of one spin: where it stops and what it then shows. Its strip can be changed for this spin
// alone, as when a wild covers the whole reel.
class ReelEvaluationDataV2 {
public:
    explicit ReelEvaluationDataV2(const SlotReelV2& reel) { restart(reel); }
    ReelEvaluationDataV2(const SlotReelV2& reel, std::vector<Symbol> strip);

    // Makes the record new again, for another spin.
    void restart(const SlotReelV2& reel) {
        IsLocked = false;
        Anticipation = false;
        _reel = &reel;
        if (_strip != reel._strip) _strip = reel._strip;
        _hasOwnStrip = false;
        _originalSymbols.clear();
        _visibleKinds = {};
        _visibleStopsIndexes = {};
        _targetStop = 0;
    }

    const SlotReelV2& Reel() const { return *_reel; }
    const std::vector<Symbol>& Strip() const { return _hasOwnStrip ? _ownStrip : *_strip; }

    // From the top row down; empty until the reel has a stop.
    std::span<const Symbol> VisibleStops() const { return {_visibleStops.data(), _visibleStopsIndexes.size()}; }
    std::span<const int> VisibleStopsIndexes() const { return _visibleStopsIndexes; }
    bool shows(Symbol symbol) const;

    // The kinds of the visible symbols; 0 for rows that the reel doesn't have.
    using Kinds = std::array<std::uint8_t, SlotReelV2::MOST_ROWS>;
    const Kinds& VisibleKinds() const { return _visibleKinds; }

    int TargetStop() const { return _targetStop; }
    void setTargetStop(int stop);
    Symbol getCurrentSymbol() const { return Strip()[static_cast<std::size_t>(_targetStop)]; }

    // A replaced symbol comes back with revertReplacedSymbols, unless the new one counts as the original.
    void replaceSymbol(int symbolIndex, Symbol symbol, bool setSymbolAsOriginal = false);
    void revertReplacedSymbols(bool (*exclusionCondition)(Symbol replacement) = nullptr) {
        if (!_originalSymbols.empty()) revertSymbols(exclusionCondition);
    }

    bool IsLocked = false;      // held from an earlier spin
    bool Anticipation = false;  // turns longer, since a feature is near

private:
    void updateVisibleStops();
    void revertSymbols(bool (*exclusionCondition)(Symbol replacement));

    const SlotReelV2* _reel = nullptr;
    std::shared_ptr<const std::vector<Symbol>> _strip;  // the reel's own, until a symbol is replaced
    std::vector<Symbol> _ownStrip;
    bool _hasOwnStrip = false;
    std::vector<std::pair<int, Symbol>> _originalSymbols;
    std::array<Symbol, SlotReelV2::MOST_ROWS> _visibleStops;
    Kinds _visibleKinds{};
    std::span<const int> _visibleStopsIndexes;
    int _targetStop = 0;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
