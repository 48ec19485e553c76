/*
 * Draws the wheels of the bonus once the field rule has found a WHEEL, and records each winning
 * wedge for the show.
 */
#include "slots/machines/Machine228/Machine228EvaluationController.h"

#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots::Machine228 {

void Machine228EvaluationController::activateCheat(std::string_view factor) {
    _fixedFactor = factor == "rnd" ? std::nullopt : std::optional(realNumber(factor));
}

// The wheels turn before the base class finishes the evaluation, so that their win is already in
// the data.
void Machine228EvaluationController::postEvaluate(Machine228EvaluationData& data) {
    if (data.hasRules(Machine228MathConfig::FIELD_RULE_SET_ID)) spinWheels(data);
    StandardEvaluationController::postEvaluate(data);
}

// A fixed factor takes its own wedge or else the one to the next wheel: 75 gives wedge 4, wedge 4,
// then wedge 1 of the last wheel. If a wheel has neither, the drawn wedge stays. The factor holds
// until it is changed.
void Machine228EvaluationController::spinWheels(Machine228EvaluationData& data) {
    for (const auto& [factors, weights] : MathConfig.WHEELS) {
        int wedge = getWeightedIndex(weights);
        if (_fixedFactor) {
            auto fixed = std::ranges::find(factors, *_fixedFactor);
            if (fixed == factors.end()) fixed = std::ranges::find(factors, Machine228MathConfig::NEXT_WHEEL);
            if (fixed != factors.end()) wedge = static_cast<int>(fixed - factors.begin());
        }
        const double factor = factors[static_cast<std::size_t>(wedge)];
        data.WheelIndexes.push_back(wedge);
        data.spinWheel(wedge, factor);
        if (factor != Machine228MathConfig::NEXT_WHEEL) break;
    }
    data.payWheel();
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine228EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine228
