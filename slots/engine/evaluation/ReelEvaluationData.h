#pragma once
#include "slots/engine/math/SlotReel.h"

namespace Kelvra::Pyxa::Slots {

// One reel in the result of one spin: where it stops and what it then shows. Its strip can be changed for this spin
// alone, as when a wild covers the whole reel.
class ReelEvaluationData {
public:
    explicit ReelEvaluationData(const SlotReel& reel) { restart(reel); }
    ReelEvaluationData(const SlotReel& reel, std::span<const Symbol> strip);
    ReelEvaluationData(const ReelEvaluationData&) = delete;

    // Makes the record new again, for another spin.
    void restart(const SlotReel& reel) {
        IsLocked = false;
        Anticipation = false;
        _reel = &reel;
        if (_reelStrip != reel._strip) [[unlikely]]
            _reelStrip = reel._strip;
        _strip = _reelStrip.get();
        _originalSymbols.clear();
        _rows = 0;
        _targetStop = 0;
    }

    const SlotReel& Reel() const { return *_reel; }
    std::span<const Symbol> Strip() const { return _strip->symbols(); }

    // From the top row down; empty until the reel has a stop.
    std::span<const Symbol> VisibleStops() const { return {_strip->shownAt(_targetStop), _rows}; }
    std::span<const int> VisibleStopsIndexes() const { return _reel->shownAt(_targetStop).first(_rows); }
    std::uint64_t VisibleKinds() const { return _strip->kindsAt(_targetStop, _rows); }  // a byte for each row
    bool shows(Symbol symbol) const;

    int TargetStop() const { return _targetStop; }
    void setTargetStop(int stop) {
        _targetStop = _reel->wrap(stop);
        _rows = _reel->Offsets.size();
    }
    Symbol getCurrentSymbol() const { return Strip()[static_cast<std::size_t>(_targetStop)]; }

    // A replaced symbol comes back with revertReplacedSymbols, unless the new one counts as the original.
    void replaceSymbol(int symbolIndex, Symbol symbol, bool setSymbolAsOriginal = false);
    void revertReplacedSymbols(bool (*exclusionCondition)(Symbol replacement) = nullptr) {
        if (!_originalSymbols.empty()) revertSymbols(exclusionCondition);
    }

    bool IsLocked = false;      // held from an earlier spin
    bool Anticipation = false;  // turns longer, since a feature is near

private:
    void revertSymbols(bool (*exclusionCondition)(Symbol replacement));

    const SlotReel* _reel = nullptr;
    const ReelStrip* _strip = nullptr;  // the reel's until a symbol is replaced, then the record's own
    std::shared_ptr<const ReelStrip> _reelStrip;
    ReelStrip _ownStrip;
    std::vector<std::pair<int, Symbol>> _originalSymbols;
    std::size_t _rows = 0;
    int _targetStop = 0;
};

}  // namespace Kelvra::Pyxa::Slots
