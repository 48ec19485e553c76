/*
 * Scales the wins of each bonus-game spin by a counter that outlives the spin and grows by one
 * every time it is used.
 */
#include "slots/v2/machines/Machine102/Machine102EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine102 {

void Machine102EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) data.multiplyWins(_winMultiplier++);
    FreeSpinsEvaluationControllerV2::postEvaluate(data);
    // Not tied to the game state, so a trigger during the bonus game also starts the count again
    // at 1.
    if (data.IsFreeSpinsTriggered) data.WinMultiplier = _winMultiplier = 1;
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine102EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine102
