/*
 * Finds the pays of a spin, with the scatter rules tried only when no sun or moon rule has won on
 * the line, then doubles the wins of the bonus game and advances the free spins.
 */
#include "slots/v2/machines/Machine041/Machine041EvaluationController.h"

#include "slots/v2/engine/evaluation/Evaluators.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine041 {
namespace {

bool hasScattersOnLine(SlotEvaluationDataV2& data) {
    return data.hasRule("LINE_RULE_SUN") || data.hasRule("LINE_RULE_MOON") || data.hasRule("LINE_RULE_ANY_SUN_MOON");
}

}  // namespace

void Machine041EvaluationController::evaluate(Machine041EvaluationData& data) {
    StandardEvaluationControllerV2::evaluate(data);
    // This has to follow the base evaluation, since it asks for the rules which that has found.
    if (!hasScattersOnLine(data)) {
        evaluateRules(MathConfig.SCATTER_RULES_SETS, MathConfig.context().Factors, CurrentGameState, data);
    }
}

void Machine041EvaluationController::postEvaluate(Machine041EvaluationData& data) {
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) data.multiplyWins(2);
    // A scatter win on the line keeps the scatter rules from running, so both sources are asked
    // here.
    _freeSpins.advance(data, hasScattersOnLine(data) || data.hasRules(Machine041MathConfig::FIELD_RULE_SET_ID));
    StandardEvaluationControllerV2::postEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine041EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine041
