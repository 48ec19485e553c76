#pragma once

#include "slots/engine/math/ReelStrip.h"
#include "slots/engine/math/WeightList.h"

namespace pyxa {

// One reel of one game mode: its strip, how often it stops where, and which rows it shows around a stop.
class SlotReel {
public:
    static constexpr std::size_t MOST_ROWS = 7;

    SlotReel(std::string id, int index, const std::vector<Symbol>& strip, WeightList weights, std::vector<int> offsets,
             int defaultReelStop);

    const std::string Id;
    const int Index;  // the column, 0 for the leftmost
    const WeightList Weights;
    const std::vector<int> Offsets;  // one a row, from the top and without gaps: its distance from the stop
    const int DefaultReelStop;       // shown before the first spin

    std::span<const Symbol> strip() const { return _strip.symbols(); }

    // What the reel shows at a stop, from the top row down, and the kinds of these symbols, a byte for each.
    std::span<const Symbol> symbolsAt(int stop) const { return {_strip.shownAt(stop), Offsets.size()}; }
    std::uint64_t kindsAt(int stop) const { return _strip.kindsAt(stop, Offsets.size()); }

    // A number from 0 up to the strip's length that stands for the same place on the turning reel.
    int wrap(int stop) const { return stop >= 0 && stop < _length ? stop : (stop % _length + _length) % _length; }

    // The places on the strip that the reel shows at a stop, from the top row down.
    std::span<const int> shownAt(int stop) const {
        return {_shown.data() + static_cast<std::size_t>(stop) * Offsets.size(), Offsets.size()};
    }

private:
    const ReelStrip _strip;
    const int _length;
    std::vector<int> _shown;  // row by row for each stop
};

// The reels of one game mode, from left to right.
struct SlotReelsSet {
    std::string Name;  // by which a machine's parts call it; that of its base game has none
    std::vector<SlotReel> Reels;
};

}  // namespace pyxa
