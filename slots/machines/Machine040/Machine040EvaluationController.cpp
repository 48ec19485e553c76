/*
 * Draws, before each free spin is evaluated, the context that settles which reel is wild.
 */
#include "slots/machines/Machine040/Machine040EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine040 {

void Machine040EvaluationController::preEvaluate(FreeSpinsEvaluationData& data) {
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) {
        // Comes before the call of the base class, so that this finds the new context active.
        MathConfig.ActivateContext(static_cast<int>(getWeightedValue(MathConfig.BONUS_CONTEXT_LIST)));
    }
    FreeSpinsEvaluationController::preEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine040EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine040
