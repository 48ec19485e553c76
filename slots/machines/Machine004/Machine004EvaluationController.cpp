/*
 * Draws a multiplier for each free spin and applies it to the wins before the base class does its
 * own part; a cheat can fix which one is taken.
 */
#include "slots/machines/Machine004/Machine004EvaluationController.h"

#include "engine/base/Format.h"

namespace Kelvra::Pyxa::Slots::Machine004 {

void Machine004EvaluationController::activateCheat(std::string_view multiplier) {
    const auto& all = MathConfig.FG_MULTIPLIERS.Values;
    const auto found = std::ranges::find(all, multiplier, [](double value) { return engine::numberText(value); });
    // "3" gives index 2; text that matches no value, such as "rnd", gives -1.
    _multiplierIndex = found == all.end() ? -1 : static_cast<int>(found - all.begin());
}

void Machine004EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    data.anticipate(2, MathConfig.FG);
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) {
        // The cast drops fractions, so the multipliers have to be whole numbers.
        data.multiplyWins(static_cast<int>(getWeightedValue(MathConfig.FG_MULTIPLIERS, _multiplierIndex)));
    }
    FreeSpinsEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine004EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine004
