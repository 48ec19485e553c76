/*
 * Lays a reel's symbols out as one ring, with the overhang copied at both ends and the kinds in a
 * parallel array, so that reading a window needs no wrap-around.
 */
#include "slots/engine/math/ReelStrip.h"

#include <algorithm>
#include <stdexcept>

namespace pyxa {

ReelStrip::ReelStrip(std::span<const Symbol> symbols, int firstOffset, int lastOffset) : _length(symbols.size()) {
    const int length = static_cast<int>(_length);
    const int first = std::min(firstOffset, 0);
    const int end = length + std::max(lastOffset, 0);
    _ring.reserve(static_cast<std::size_t>(end - first));
    _kinds.reserve(_ring.capacity() + 8);
    for (int place = first; place < end; place++) {
        // The second modulo brings negative places back into range: with 5 symbols, place -1 takes
        // symbol 4.
        _ring.push_back(symbols[static_cast<std::size_t>((place % length + length) % length)]);
    }
    for (Symbol symbol : _ring) _kinds.push_back(symbol->Kind);
    _kinds.resize(_kinds.size() + 8);  // so that kindsAt can read on
    _before = static_cast<std::size_t>(-first);
    _firstRow = static_cast<std::size_t>(firstOffset - first);
}

}  // namespace pyxa
