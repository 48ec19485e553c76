/*
 * Marks the anticipation of the fourth reel, index 3 from zero, for scatters before the shared
 * free spins evaluation finishes the spin.
 */
#include "slots/v2/machines/Machine063/Machine063EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine063 {

void Machine063EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    data.anticipate(3, MathConfig.S);
    FreeSpinsEvaluationControllerV2::postEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine063EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine063
