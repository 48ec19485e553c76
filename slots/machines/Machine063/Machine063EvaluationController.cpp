/*
 * Marks the result for anticipation, then lets the shared free spins evaluation finish it.
 */
#include "slots/machines/Machine063/Machine063EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine063 {

void Machine063EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    // The scatter rule in Machine063MathConfig wants three S as well, so the two numbers change
    // together.
    data.anticipate(3, MathConfig.S);
    FreeSpinsEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine063EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine063
