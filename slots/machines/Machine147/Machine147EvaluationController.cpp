/*
 * Flags the wait for a third S before the shared free-spins evaluation runs, and creates that
 * evaluation for callers.
 */
#include "slots/machines/Machine147/Machine147EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine147 {

void Machine147EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    // Three is also the count in the S_3 rule of the math config, so the two change together.
    data.anticipate(3, MathConfig.S);
    FreeSpinsEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine147EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine147
