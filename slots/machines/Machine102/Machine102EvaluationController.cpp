/*
 * Multiplies the wins of the first bonus game round by 1, of the second by 2 and so on, until a
 * trigger of free spins sets the multiplier back to 1.
 */
#include "slots/machines/Machine102/Machine102EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine102 {

void Machine102EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) data.multiplyWins(_winMultiplier++);
    FreeSpinsEvaluationController::postEvaluate(data);
    if (data.IsFreeSpinsTriggered) data.WinMultiplier = _winMultiplier = 1;
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine102EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine102
