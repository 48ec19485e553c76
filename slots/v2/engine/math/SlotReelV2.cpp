/*
 * Sets up a reel and works out in advance which strip positions each stop brings into view. The
 * strip sits behind a shared pointer and is copied only when a reel that shares it is about to
 * change it.
 */
#include "slots/v2/engine/math/SlotReelV2.h"

#include <stdexcept>

namespace Kelvra::Pyxa::Slot::v2::Framework {

SlotReelV2::SlotReelV2(std::string id, int index, std::vector<Symbol> strip, WeightList weights,
                       std::vector<int> offsets, int defaultReelStop)
    : Id(std::move(id)),
      Index(index),
      Weights(std::move(weights)),
      Offsets(std::move(offsets)),
      DefaultReelStop(defaultReelStop),
      _strip(std::make_shared<std::vector<Symbol>>(std::move(strip))),
      _length(static_cast<int>(_strip->size())) {
    // The checks look at the members, since the parameters have been moved from.
    if (Strip().size() != Weights.size()) {
        throw std::invalid_argument(Id + ": Number of symbols and weights should be equal");
    }
    if (Offsets.size() > MOST_ROWS) throw std::invalid_argument(Id + ": A reel shows at most 8 rows");
    if (Strip().empty()) throw std::invalid_argument(Id + ": Symbols and weights should not be empty");
    // One flat list, stop after stop: with three offsets, the entries of stop 2 are at 6 to 8. It
    // holds positions, not symbols, so replaceSymbol can leave it as it is.
    for (int stop = 0; stop < _length; stop++) {
        for (int offset : Offsets) _shown.push_back(wrap(stop + offset));
    }
}

void SlotReelV2::replaceSymbol(int stop, Symbol symbol) {
    if (_strip.use_count() > 1) _strip = std::make_shared<std::vector<Symbol>>(*_strip);
    // A stop beyond the strip throws std::out_of_range; so does a negative one, which the cast
    // turns into a huge index.
    _strip->at(static_cast<std::size_t>(stop)) = symbol;
}

// The first match wins. The pointer leads into Reels and is good only until that vector
// reallocates; an unknown id gives nullptr.
SlotReelV2* SlotReelsSetV2::getReelById(std::string_view id) {
    for (SlotReelV2& reel : Reels) {
        if (reel.Id == id) return &reel;
    }
    return nullptr;
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
