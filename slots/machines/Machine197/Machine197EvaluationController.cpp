/*
 * Marks the reels that may bring the third scatter before the free-spin base class finishes the
 * result; createEvaluation hands the controller out by its base type.
 */
#include "slots/machines/Machine197/Machine197EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine197 {

void Machine197EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    data.anticipateThird(MathConfig.S);
    FreeSpinsEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine197EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine197
