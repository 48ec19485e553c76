/*
 * Finishes the evaluation of a spin: decides whether the third reel is held back, multiplies the
 * wins of the bonus game, advances the free spins and leaves the rest to the base class.
 */
#include "slots/v2/machines/Machine004/Machine004EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine004 {

void Machine004EvaluationController::postEvaluate(Machine004EvaluationData& data) {
    const Symbol free = MathConfig.symbol("FG");
    const auto& reels = data.ReelsData();
    reels[2]->Anticipation = reels[0]->shows(free) && reels[1]->shows(free);
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) multiplyWins(data);
    _freeSpins.advance(data, data.hasRule("FG"));
    StandardEvaluationControllerV2::postEvaluate(data);
}

void Machine004EvaluationController::multiplyWins(Machine004EvaluationData& data) {
    // Drawn also where a tester has fixed it, so that the reels after it stop as they would have.
    double multiplier = getWeightedValue(MathConfig.FG_MULTIPLIERS);
    // A negative index means that nothing is fixed and the drawn value stays.
    if (_multiplierIndex >= 0)
        multiplier = MathConfig.FG_MULTIPLIERS.Values.at(static_cast<std::size_t>(_multiplierIndex));
    data.WinMultiplier = static_cast<int>(multiplier);
    // The factors change in place, so this may run once per evaluation: with a multiplier of 3, a
    // factor of 5 becomes 15, and a second run would make it 45.
    for (ComboV2& combo : data.ReelsCombos()) combo.Factor *= data.WinMultiplier;
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine004EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine004
