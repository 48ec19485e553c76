#pragma once
#include <cstring>
#include <span>
#include <vector>

#include "slots/engine/math/SlotSymbol.h"

namespace pyxa {

// The symbols around a reel. Those at both ends are kept once more beyond the other end, so that what the reel shows at
// a stop is always one piece of memory.
class ReelStrip {
public:
    ReelStrip() = default;
    ReelStrip(std::span<const Symbol> symbols, int firstOffset, int lastOffset);

    std::span<const Symbol> symbols() const { return {_ring.data() + _before, _length}; }
    const Symbol* shownAt(int stop) const { return _ring.data() + _firstRow + stop; }

    // The kinds of the first symbols shown there, a byte for each, the topmost in the lowest.
    std::uint64_t kindsAt(int stop, std::size_t rows) const {
        std::uint64_t kinds;
        std::memcpy(&kinds, _kinds.data() + _firstRow + stop, sizeof kinds);
        return kinds & ((std::uint64_t{1} << 8 * rows) - 1);
    }

private:
    std::vector<Symbol> _ring;
    std::vector<std::uint8_t> _kinds;  // of the symbols in the ring
    std::size_t _before = 0;           // how many symbols are kept before the strip
    std::size_t _length = 0;
    std::size_t _firstRow = 0;  // where the window of stop 0 begins
};

}  // namespace pyxa
