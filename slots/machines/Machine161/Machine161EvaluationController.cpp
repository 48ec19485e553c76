/*
 * Raises the wins on the reels by a multiplier that grows with each win in a row and falls back to
 * the first after a loss.
 */
#include "slots/machines/Machine161/Machine161EvaluationController.h"

#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots::Machine161 {

void Machine161EvaluationController::SetMultiplierIndex(std::int64_t index) {
    _multiplierIndex = static_cast<int>(std::clamp<std::int64_t>(index, 0, std::ssize(MathConfig.MULTIPLIERS) - 1));
}

void Machine161EvaluationController::activateCheat(std::string_view multiplier) {
    const auto& all = MathConfig.MULTIPLIERS;
    // A multiplier that is not in the list gives the place after its end, which the clamp turns
    // into the last one.
    SetMultiplierIndex(std::ranges::find(all, wholeNumber(multiplier)) - all.begin());
}

void Machine161EvaluationController::postEvaluate(Machine161EvaluationData& data) {
    const int multiplier = MathConfig.MULTIPLIERS[static_cast<std::size_t>(_multiplierIndex)];
    for (Combo& combo : data.ReelsCombos()) combo.Factor *= multiplier;
    StandardEvaluationController::postEvaluate(data);
    // TotalFactor is read only after the standard evaluation, while the multiplier was taken
    // before it. The index handed out in the data is therefore the one for the next spin.
    SetMultiplierIndex(data.TotalFactor > 0 ? _multiplierIndex + 1 : 0);
    data.MultiplierIndex = _multiplierIndex;
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine161EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine161
