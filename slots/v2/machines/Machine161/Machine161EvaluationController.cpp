/*
 * Keeps a place in the MULTIPLIERS list from spin to spin: a win moves it up, a loss sends it back
 * to the start.
 */
#include "slots/v2/machines/Machine161/Machine161EvaluationController.h"

#include "slots/v2/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine161 {

void Machine161EvaluationController::SetMultiplierIndex(std::int64_t index) {
    // The five multipliers allow 0 to 4. A win at 4 asks for 5 and stays at 4, so 25 is the most.
    _multiplierIndex = static_cast<int>(std::clamp<std::int64_t>(index, 0, std::ssize(MathConfig.MULTIPLIERS) - 1));
}

void Machine161EvaluationController::activateCheat(std::string_view multiplier) {
    const auto& all = MathConfig.MULTIPLIERS;
    // A number that is not in the list gives index 5, which is clamped to 4.
    SetMultiplierIndex(std::ranges::find(all, wholeNumber(multiplier)) - all.begin());
}

void Machine161EvaluationController::postEvaluate(Machine161EvaluationData& data) {
    const int multiplier = MathConfig.MULTIPLIERS[static_cast<std::size_t>(_multiplierIndex)];
    for (ComboV2& combo : data.ReelsCombos()) combo.Factor *= multiplier;
    StandardEvaluationControllerV2::postEvaluate(data);
    // Changes only after this spin was multiplied: a win at index 1 pays double and leaves 2, for
    // five times.
    SetMultiplierIndex(data.TotalFactor > 0 ? _multiplierIndex + 1 : 0);
    // Reports the index of the next spin, not the one just used.
    data.MultiplierIndex = _multiplierIndex;
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine161EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine161
