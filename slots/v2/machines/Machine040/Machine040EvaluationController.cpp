/*
 * In the bonus game, draws a math context by weight and activates it before the base class
 * prepares the spin. In other states the active context is left as it is.
 */
#include "slots/v2/machines/Machine040/Machine040EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine040 {

void Machine040EvaluationController::preEvaluate(FreeSpinsEvaluationData& data) {
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) {
        MathConfig.ActivateContext(static_cast<int>(getWeightedValue(MathConfig.BONUS_CONTEXT_LIST)));
    }
    FreeSpinsEvaluationControllerV2::preEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine040EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine040
