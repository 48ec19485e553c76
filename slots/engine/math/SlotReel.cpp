#include "slots/engine/math/SlotReel.h"

#include <stdexcept>

namespace Kelvra::Pyxa::Slots {

SlotReel::SlotReel(std::string id, int index, std::vector<Symbol> strip, WeightList weights,
                       std::vector<int> offsets, int defaultReelStop)
    : Id(std::move(id)),
      Index(index),
      Weights(std::move(weights)),
      Offsets(std::move(offsets)),
      DefaultReelStop(defaultReelStop),
      _length(static_cast<int>(strip.size())) {
    if (strip.size() != Weights.size()) {
        throw std::invalid_argument(Id + ": Number of symbols and weights should be equal");
    }
    if (strip.empty()) throw std::invalid_argument(Id + ": Symbols and weights should not be empty");
    if (Offsets.empty() || Offsets.size() > MOST_ROWS) throw std::invalid_argument(Id + ": A reel shows 1 to 7 rows");
    for (std::size_t row = 1; row < Offsets.size(); row++) {
        if (Offsets[row] != Offsets[row - 1] + 1) throw std::invalid_argument(Id + ": A row is missing");
    }
    _strip = std::make_shared<ReelStrip>(strip, Offsets.front(), Offsets.back());
    for (int stop = 0; stop < _length; stop++) {
        for (int offset : Offsets) _shown.push_back(wrap(stop + offset));
    }
}

void SlotReel::replaceSymbol(int stop, Symbol symbol) {
    if (_strip.use_count() > 1) _strip = std::make_shared<ReelStrip>(*_strip);
    _strip->replace(stop, symbol);
}

SlotReel* SlotReelsSet::getReelById(std::string_view id) {
    for (SlotReel& reel : Reels) {
        if (reel.Id == id) return &reel;
    }
    return nullptr;
}

}  // namespace Kelvra::Pyxa::Slots
