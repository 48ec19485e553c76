/*
 * Pays the lines first and the scatter rules of the field after them, then doubles what a free
 * spin has won and moves the free spins on.
 */
#include "slots/machines/Machine041/Machine041EvaluationController.h"

#include "slots/engine/evaluation/Evaluators.h"

namespace Kelvra::Pyxa::Slots::Machine041 {
namespace {

bool hasScattersOnLine(SlotEvaluationData& data) {
    return data.hasRule("LINE_RULE_SUN") || data.hasRule("LINE_RULE_MOON") || data.hasRule("LINE_RULE_ANY_SUN_MOON");
}

}  // namespace

void Machine041EvaluationController::evaluate(Machine041EvaluationData& data) {
    StandardEvaluationController::evaluate(data);
    // A line of scatters alone shuts out the field rules, so the same three are not paid twice.
    if (!hasScattersOnLine(data)) {
        evaluateRules(MathConfig.SCATTER_RULES_SETS, MathConfig.context().Factors, CurrentGameState, data);
    }
}

void Machine041EvaluationController::postEvaluate(Machine041EvaluationData& data) {
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) data.multiplyWins(2);
    // Both are asked, since evaluate() skips the field rules after a scatter line, which must win
    // free spins too.
    _freeSpins.advance(data, hasScattersOnLine(data) || data.hasRules(Machine041MathConfig::FIELD_RULE_SET_ID));
    StandardEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine041EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine041
