#include "slots/v2/machines/Machine197/Machine197EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine197 {

void Machine197EvaluationController::postEvaluate(Machine197EvaluationData& data) {
    data.anticipateThird(MathConfig.S);
    _freeSpins.advance(data, data.hasRules(Machine197MathConfig::FIELD_RULE_SET_ID));
    StandardEvaluationControllerV2::postEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine197EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine197
