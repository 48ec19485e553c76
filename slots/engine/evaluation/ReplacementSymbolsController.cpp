/*
 * Swaps listed symbols near the window for randomly drawn variants. The public methods differ only
 * in how they find the place on each reel; ReplaceSymbolByReel wraps it and decides.
 */
#include "slots/engine/evaluation/ReplacementSymbolsController.h"

#include <stdexcept>

namespace Kelvra::Pyxa::Slots {

void ReplacementSymbolsController::CheckAllTopSymbols(const SlotEvaluationData& data, int indexOffset) {
    for (const auto& reel : data.ReelsData()) {
        const int beside = reel->VisibleStopsIndexes().front() - 1;
        // The sign of the offset is ignored: from stop 6, both 2 and -2 lead to 4. Zero means the
        // place just above the top row.
        ReplaceSymbolByReel(*reel, indexOffset == 0 ? beside : reel->TargetStop() - std::abs(indexOffset));
    }
}

void ReplacementSymbolsController::CheckAllBottomSymbols(const SlotEvaluationData& data, int indexOffset) {
    for (const auto& reel : data.ReelsData()) {
        const int beside = reel->VisibleStopsIndexes().back() + 1;
        ReplaceSymbolByReel(*reel, indexOffset == 0 ? beside : reel->TargetStop() + std::abs(indexOffset));
    }
}

void ReplacementSymbolsController::ReplaceSymbols(const SlotEvaluationData& data, const std::vector<int>& stops) {
    // Checked before the first change, so a wrong list leaves all reels untouched.
    if (stops.size() != data.ReelsData().size()) throw std::invalid_argument("Different length!");
    for (std::size_t i = 0; i < stops.size(); i++) ReplaceSymbolByReel(*data.ReelsData()[i], stops[i]);
}

void ReplacementSymbolsController::ReplaceSymbolByReel(ReelEvaluationData& reel, int stop) {
    const int length = static_cast<int>(reel.Strip().size());
    // The remainder of a negative number is negative, hence the second step: on 30 symbols, -1
    // becomes 29 and 30 becomes 0.
    stop = (stop % length + length) % length;
    const Symbol present = reel.Strip()[static_cast<std::size_t>(stop)];
    if (std::ranges::find(_replacementSymbols, present) == _replacementSymbols.end()) return;
    const Symbol variant = _variantSymbols[_randomizer.below(static_cast<std::uint32_t>(_variantSymbols.size()))];
    // Drawing the symbol already there changes nothing, and spares the reel a strip of its own.
    if (variant != present) reel.replaceSymbol(stop, variant);
}

}  // namespace Kelvra::Pyxa::Slots
