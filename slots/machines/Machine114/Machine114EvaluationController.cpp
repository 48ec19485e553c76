/*
 * Settles the features of a spin: it advances the free spins and, on a SPIN, draws and pays a
 * wedge before the standard steps finish.
 */
#include "slots/machines/Machine114/Machine114EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine114 {

void Machine114EvaluationController::postEvaluate(WheelEvaluationData& data) {
    data.anticipate(2, MathConfig.FG);
    _freeSpins.advance(data, data.hasRule("FG_3"));
    if (data.hasRule("SPIN")) {
        // Draws the place, not the factor, since the wheel needs both: place 8 pays 2.
        const int wedge = getWeightedIndex(MathConfig.WHEEL.Weights);
        data.spinWheel(wedge, MathConfig.WHEEL.Values[static_cast<std::size_t>(wedge)]);
        data.payWheel();
    }
    StandardEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine114EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine114
