/*
 * Draws and pays the wheel when the bonus rule has hit, then runs the standard step in either
 * case.
 */
#include "slots/machines/Machine199/Machine199EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine199 {

void Machine199EvaluationController::postEvaluate(WheelEvaluationData& data) {
    if (data.hasRules(Machine199MathConfig::BONUS_RULE_SET_ID)) {
        // One index serves both lists, so Weights and Values must match in length and order.
        const int wedge = getWeightedIndex(MathConfig.WHEEL.Weights);
        data.spinWheel(wedge, MathConfig.WHEEL.Values[static_cast<std::size_t>(wedge)]);
        data.payWheel();
    }
    StandardEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine199EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine199
