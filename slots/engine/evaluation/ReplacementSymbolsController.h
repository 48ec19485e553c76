#pragma once
#include "slots/engine/evaluation/SlotEvaluationData.h"

namespace Kelvra::Pyxa::Slots {

// Keeps symbols that would tease the player, such as scatters, from standing right beside what a reel shows: others
// take their places for the spin.
class ReplacementSymbolsController {
public:
    ReplacementSymbolsController(std::vector<Symbol> replacementSymbols, std::vector<Symbol> variantSymbols)
        : _replacementSymbols(std::move(replacementSymbols)), _variantSymbols(std::move(variantSymbols)) {}

    // Right above or below the window, or so far from the reel's stop.
    void CheckAllTopSymbols(const SlotEvaluationData& data, int indexOffset = 0);
    void CheckAllBottomSymbols(const SlotEvaluationData& data, int indexOffset = 0);

    void ReplaceSymbols(const SlotEvaluationData& data, const std::vector<int>& stops);  // one a reel
    void ReplaceSymbolByReel(ReelEvaluationData& reel, int stop);

private:
    const std::vector<Symbol> _replacementSymbols;
    const std::vector<Symbol> _variantSymbols;
    engine::Random _randomizer;
};

}  // namespace Kelvra::Pyxa::Slots
