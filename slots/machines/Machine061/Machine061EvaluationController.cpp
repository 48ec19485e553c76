/*
 * Settles what a Machine061 spin leads to once its pays are known: doubled wins in free games, and
 * whether new free games are due.
 */
#include "slots/machines/Machine061/Machine061EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine061 {

// Two scatters only pay.
void Machine061EvaluationController::postEvaluate(PickBonusEvaluationData& data) {
    data.anticipate(2, MathConfig.S);
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) data.multiplyWins(2);
    // The field rule set holds pays for S only, so a hit other than S_2 means three to five reels
    // in a row.
    _freeSpins.advance(data, data.hasRules(Machine061MathConfig::FIELD_RULE_SET_ID) && !data.hasRule("S_2"));
    PickBonusEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine061EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine061
