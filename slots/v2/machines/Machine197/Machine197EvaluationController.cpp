/*
 * Marks anticipation for the symbol S, then leaves the rest of the spin to the free-spins base.
 */
#include "slots/v2/machines/Machine197/Machine197EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine197 {

void Machine197EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    // Done first, so the marks are set before the base step runs.
    data.anticipateThird(MathConfig.S);
    FreeSpinsEvaluationControllerV2::postEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine197EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine197
