/*
 * Marks the anticipation of the third reel, doubles the wins of the bonus game and advances the
 * free spins, before the pick bonus base finishes the spin.
 */
#include "slots/v2/machines/Machine061/Machine061EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine061 {

// Two scatters only pay.
void Machine061EvaluationController::postEvaluate(PickBonusEvaluationData& data) {
    data.anticipate(2, MathConfig.S);
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) data.multiplyWins(2);
    // A win from the field rules counts as a trigger unless S_2 is among the rules won.
    _freeSpins.advance(data, data.hasRules(Machine061MathConfig::FIELD_RULE_SET_ID) && !data.hasRule("S_2"));
    PickBonusEvaluationControllerV2::postEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine061EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine061
