/*
 * Marks the third reel, index 2, for suspense over the scatter before the shared pick bonus work
 * runs, and creates this evaluation for the game.
 */
#include "slots/machines/Machine002/Machine002EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine002 {

void Machine002EvaluationController::postEvaluate(PickBonusEvaluationData& data) {
    data.anticipate(2, MathConfig.S);
    PickBonusEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine002EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine002
