/*
 * Marks the anticipation for scatters before the shared pick bonus evaluation finishes the spin.
 * Reels count from zero, so 2 is the third.
 */
#include "slots/v2/machines/Machine002/Machine002EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine002 {

void Machine002EvaluationController::postEvaluate(PickBonusEvaluationData& data) {
    data.anticipate(2, MathConfig.S);
    PickBonusEvaluationControllerV2::postEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine002EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine002
