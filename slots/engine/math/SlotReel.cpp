/*
 * Checks and builds a reel, then works out once for each stop which places of the strip are in
 * sight, so that shownAt only has to slice that list. Parts that don't fit together throw here.
 */
#include "slots/engine/math/SlotReel.h"

#include <stdexcept>

namespace pyxa {
namespace {

ReelStrip makeStrip(const std::string& id, const std::vector<Symbol>& strip, const std::vector<int>& offsets) {
    if (strip.empty()) throw std::invalid_argument(id + ": Symbols and weights should not be empty");
    if (offsets.empty() || offsets.size() > SlotReel::MOST_ROWS)
        throw std::invalid_argument(id + ": A reel shows 1 to 7 rows");
    for (std::size_t row = 1; row < offsets.size(); row++) {
        if (offsets[row] != offsets[row - 1] + 1) throw std::invalid_argument(id + ": A row is missing");
    }
    return {strip, offsets.front(), offsets.back()};
}

}  // namespace

// The arguments are moved from, so makeStrip gets the members Id and Offsets instead; both must
// stay declared before _strip to be ready by then.
SlotReel::SlotReel(std::string id, int index, const std::vector<Symbol>& strip, WeightList weights,
                   std::vector<int> offsets, int defaultReelStop)
    : Id(std::move(id)),
      Index(index),
      Weights(std::move(weights)),
      Offsets(std::move(offsets)),
      DefaultReelStop(defaultReelStop),
      _strip(makeStrip(Id, strip, Offsets)),
      _length(static_cast<int>(strip.size())) {
    if (strip.size() != Weights.size())
        throw std::invalid_argument(Id + ": Number of symbols and weights should be equal");
    if (Weights.sum() == 0) throw std::invalid_argument(Id + ": A reel can't stop where all weights are 0");
    // With 10 places and offsets -1, 0, 1, stop 0 shows 9, 0, 1.
    for (int stop = 0; stop < _length; stop++) {
        for (int offset : Offsets) _shown.push_back(wrap(stop + offset));
    }
}

}  // namespace pyxa
