/*
 * Steps the free games on after a spin is evaluated, telling them whether the field rules hit, and
 * then leaves the rest to the pick bonus base class.
 */
#include "slots/machines/Machine098/Machine098EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine098 {

void Machine098EvaluationController::postEvaluate(PickBonusEvaluationData& data) {
    data.anticipate(2, MathConfig.S);
    _freeSpins.advance(data, data.hasRules(Machine098MathConfig::FIELD_RULE_SET_ID));
    PickBonusEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine098EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine098
