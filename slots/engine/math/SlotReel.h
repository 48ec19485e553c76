#pragma once
#include <functional>
#include <memory>

#include "slots/engine/math/ReelStrip.h"
#include "slots/engine/math/WeightList.h"

namespace Kelvra::Pyxa::Slots {

// One reel of one game mode: its strip, how often it stops where, and which rows it shows around a stop.
class SlotReel {
public:
    static constexpr std::size_t MOST_ROWS = 7;

    SlotReel(std::string id, int index, std::vector<Symbol> strip, WeightList weights, std::vector<int> offsets,
               int defaultReelStop);

    const std::string Id;
    const int Index;  // the column, 0 for the leftmost
    const WeightList Weights;
    const std::vector<int> Offsets;  // one a row, from the top and without gaps: its distance from the stop
    const int DefaultReelStop;       // shown before the first spin

    std::span<const Symbol> Strip() const { return _strip->symbols(); }

    // Changes the strip for the spins to come. Results of earlier spins keep the strip they were played on.
    void replaceSymbol(int stop, Symbol symbol);

    // A number from 0 up to the strip's length that stands for the same place on the turning reel.
    int wrap(int stop) const { return stop >= 0 && stop < _length ? stop : (stop % _length + _length) % _length; }

    // The places on the strip that the reel shows at a stop, from the top row down.
    std::span<const int> shownAt(int stop) const {
        return {_shown.data() + static_cast<std::size_t>(stop) * Offsets.size(), Offsets.size()};
    }

private:
    friend class ReelEvaluationData;
    std::shared_ptr<ReelStrip> _strip;  // shared with the results played on it
    const int _length;
    std::vector<int> _shown;  // row by row for each stop
};

// The reels of one game mode, from left to right.
struct SlotReelsSet {
    std::vector<SlotReel> Reels;

    SlotReel* getReelById(std::string_view id);
    bool contains(const SlotReel& reel) const {
        return !std::less{}(&reel, Reels.data()) && std::less{}(&reel, Reels.data() + Reels.size());
    }
};

}  // namespace Kelvra::Pyxa::Slots
