/*
 * Swaps the placeholder on the middle reel for a wild while a spin is prepared.
 */
#include "slots/machines/Machine137/Machine137EvaluationController.h"

#include "slots/engine/evaluation/MysterySymbols.h"

namespace Kelvra::Pyxa::Slots::Machine137 {

void Machine137EvaluationController::activateCheat(std::string_view wild) {
    // The choice holds for all later spins until this is called again.
    _nextWildSymbolIndex = findByName(MathConfig.WILDS, wild);
}

void Machine137EvaluationController::preEvaluate(SlotEvaluationData& data) {
    StandardEvaluationController::preEvaluate(data);
    // Index 1 is the middle reel. The inherited preparation runs first, and the swap works on the
    // reels it leaves.
    revealMysterySymbols(*data.ReelsData()[1], MathConfig.WILD5X,
                         [this] { return getWeightedValue(MathConfig.WILDS, _nextWildSymbolIndex); });
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine137EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine137
