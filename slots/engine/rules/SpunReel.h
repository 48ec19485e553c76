#pragma once
#include <array>

#include "slots/engine/math/SlotReel.h"

namespace pyxa {

// One reel in the result of a spin: where it stops and what is then in sight. Parts may put other symbols there, such
// as a coin of some value, for this spin alone.
class SpunReel {
public:
    explicit SpunReel(const SlotReel& reel) : _reel(&reel) {}

    const SlotReel& reel() const { return *_reel; }
    int stop() const { return _stop; }
    void stopAt(int stop) {
        _stop = _reel->wrap(stop);
        _hasOwnSymbols = false;
    }

    // From the top row down.
    std::span<const Symbol> symbols() const {
        return _hasOwnSymbols ? std::span<const Symbol>(_symbols.data(), rows()) : _reel->symbolsAt(_stop);
    }
    std::uint64_t kinds() const;  // a byte for each row, the top row in the lowest
    bool shows(Symbol symbol) const;
    void replace(std::size_t row, Symbol symbol);
    bool hasOwnSymbols() const { return _hasOwnSymbols; }

    bool IsHeld = false;  // from an earlier spin, so it doesn't turn

private:
    std::size_t rows() const { return _reel->Offsets.size(); }

    const SlotReel* _reel;
    int _stop = 0;
    bool _hasOwnSymbols = false;
    std::array<Symbol, SlotReel::MOST_ROWS> _symbols;  // only used where they differ from the strip
};

inline std::uint64_t SpunReel::kinds() const {
    if (!_hasOwnSymbols) return _reel->kindsAt(_stop);
    std::uint64_t kinds = 0;
    for (std::size_t row = rows(); row-- > 0;) kinds = kinds << 8 | _symbols[row]->Kind;
    return kinds;
}

inline bool SpunReel::shows(Symbol symbol) const {
    for (std::uint64_t left = kinds(); left; left >>= 8) {
        if (static_cast<std::uint8_t>(left) == symbol->Kind) return true;
    }
    return false;
}

inline void SpunReel::replace(std::size_t row, Symbol symbol) {
    if (!_hasOwnSymbols) std::ranges::copy(_reel->symbolsAt(_stop), _symbols.begin());
    _hasOwnSymbols = true;
    _symbols[row] = symbol;
}

}  // namespace pyxa
