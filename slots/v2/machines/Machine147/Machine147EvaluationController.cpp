/*
 * Marks anticipation for the symbol S and then lets the free-spins base finish the spin.
 */
#include "slots/v2/machines/Machine147/Machine147EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine147 {

void Machine147EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    // Reels count from 0, so 3 is the fourth one.
    data.anticipate(3, MathConfig.S);
    FreeSpinsEvaluationControllerV2::postEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine147EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine147
