/*
 * Raises the wins that wilds have a part in, then lets the standard evaluation finish.
 */
#include "slots/machines/Machine159/Machine159EvaluationController.h"

#include <cmath>

namespace Kelvra::Pyxa::Slots::Machine159 {

void Machine159EvaluationController::postEvaluate(SlotEvaluationData& data) {
    for (Combo& combo : data.AllCombos()) {
        // The rule's name decides: those with WILD in it keep their listed pay. Otherwise one
        // WILD5X and one WILD2X make a win tenfold.
        if (combo.RuleName.find("WILD") != std::string_view::npos) continue;
        combo.Factor *= std::pow(5, data.countInWin(MathConfig.WILD5X, combo));
        combo.Factor *= std::pow(2, data.countInWin(MathConfig.WILD2X, combo));
    }
    StandardEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine159EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine159
