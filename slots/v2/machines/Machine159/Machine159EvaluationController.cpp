/*
 * Raises the factor of each combo by the multiplying wilds that take part in it, before the
 * standard postEvaluate.
 */
#include "slots/v2/machines/Machine159/Machine159EvaluationController.h"

#include <cmath>

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine159 {

void Machine159EvaluationController::postEvaluate(SlotEvaluationDataV2& data) {
    for (ComboV2& combo : data.AllCombos()) {
        if (combo.RuleName.find("WILD") != std::string_view::npos) continue;
        // A factor of 4 with one WILD5X and one WILD2X becomes 4 * 5 * 2 = 40; a count of 0
        // multiplies by 1.
        combo.Factor *= std::pow(5, data.countInWin(MathConfig.WILD5X, combo));
        combo.Factor *= std::pow(2, data.countInWin(MathConfig.WILD2X, combo));
    }
    StandardEvaluationControllerV2::postEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine159EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine159
