#pragma once
#include "slots/v2/engine/evaluation/ReelEvaluationDataV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// A mystery symbol on a strip stands for one that each spin draws anew, such as a coin of some value. Each place where
// it stands is given a symbol of its own; machines do that before the reels stop.
template <class Draw>
void revealMysterySymbols(ReelEvaluationDataV2& reel, Symbol mystery, Draw draw) {
    const std::span<const Symbol> strip = reel.Reel().Strip();
    for (std::size_t stop = 0; stop < strip.size(); stop++) {
        if (strip[stop] == mystery) reel.replaceSymbol(static_cast<int>(stop), draw());
    }
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
