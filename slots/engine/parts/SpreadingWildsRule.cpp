#include "slots/engine/parts/SpreadingWildsRule.h"

#include <algorithm>

#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots {

Part* SpreadingWilds::make(Rules& rules) const {
    return new SpreadingWildsRule(rules, *this);
}

SpreadingWildsRule::SpreadingWildsRule(Rules& rules, const SpreadingWilds& options)
    : Part(rules, options.Name),
      Wild(rules.Tables.symbol(options.Wild)),
      _in(rules, options.In),
      _isWholeOnly(options.IsWholeOnly) {
    for (std::string_view reel : split(options.Reels)) Reels.push_back(static_cast<std::size_t>(wholeNumber(reel) - 1));
    rules.Tables.record(options.Wild, options.Reels, options.IsWholeOnly);
}

bool SpreadingWildsRule::spreads(const Spin& spin, std::size_t reel) const {
    const SpunReel& spun = spin.Reels[reel];
    if (!spun.shows(Wild) || !_in(spin)) return false;
    return !_isWholeOnly || std::ranges::all_of(spun.Symbols(), [this](Symbol shown) { return *shown == *Wild; });
}

void SpreadingWildsRule::spread(Spin& spin) {
    for (std::size_t reel : Reels) {
        if (spreads(spin, reel)) _rules.Sight.fill(reel, Wild->Kind, spin.Reels[reel].Reel().Offsets.size());
    }
}

}  // namespace Kelvra::Pyxa::Slots
