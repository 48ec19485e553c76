/*
 * Multiplies the combos, then sets the anticipation and moves the free spins on before the
 * standard step ends the spin.
 */
#include "slots/v2/machines/Machine198/Machine198EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine198 {

void Machine198EvaluationController::postEvaluate(Machine198EvaluationData& data) {
    for (ComboV2& combo : data.AllCombos()) {
        // Doubles once, however many Z the win holds. In the bonus game both apply: 10 becomes 60.
        if (data.countInWin(MathConfig.Z, combo) > 0) combo.Factor *= 2;
        if (CurrentGameState == GameEvaluationState::BONUS_GAME) combo.Factor *= 3;
    }
    data.anticipateThird(MathConfig.S);
    _freeSpins.advance(data, data.countVisible(MathConfig.S, 5) >= 3);
    StandardEvaluationControllerV2::postEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine198EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine198
