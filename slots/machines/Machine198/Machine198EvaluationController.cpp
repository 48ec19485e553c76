/*
 * Applies the wild and free-spin factors to each combo, then handles the third scatter and the
 * free spins, and lets the standard evaluation finish last.
 */
#include "slots/machines/Machine198/Machine198EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine198 {

void Machine198EvaluationController::postEvaluate(Machine198EvaluationData& data) {
    for (Combo& combo : data.AllCombos()) {
        if (data.countInWin(MathConfig.Z, combo) > 0) combo.Factor *= 2;
        // Read before advance runs, so the base-game spin that wins the free games is not tripled.
        if (CurrentGameState == GameEvaluationState::BONUS_GAME) combo.Factor *= 3;
    }
    data.anticipateThird(MathConfig.S);
    _freeSpins.advance(data, data.countVisible(MathConfig.S, 5) >= 3);
    StandardEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine198EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine198
