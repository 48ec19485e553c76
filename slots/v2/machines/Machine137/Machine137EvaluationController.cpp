/*
 * Reveals the WILD5X places of the second reel as a wild drawn by weight from WILDS, after the
 * standard preEvaluate. A cheat sets the index that is passed to each draw.
 */
#include "slots/v2/machines/Machine137/Machine137EvaluationController.h"

#include "slots/v2/engine/evaluation/MysterySymbols.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine137 {

void Machine137EvaluationController::activateCheat(std::string_view wild) {
    _nextWildSymbolIndex = findByName(MathConfig.WILDS, wild);
}

void Machine137EvaluationController::preEvaluate(SlotEvaluationDataV2& data) {
    StandardEvaluationControllerV2::preEvaluate(data);
    // WILD5X only marks the places here; which wild they become is up to the draw.
    revealMysterySymbols(*data.ReelsData()[1], MathConfig.WILD5X,
                         [this] { return getWeightedValue(MathConfig.WILDS, _nextWildSymbolIndex); });
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine137EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine137
