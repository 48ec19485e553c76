/*
 * Leads a machine into its free spins, counts them and leads it back. Both ways change the game
 * state and, if the free spins have a context of their own, the mathematics.
 */
#include "slots/v2/engine/evaluation/FreeSpins.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

void FreeSpinsEvaluationData::multiplyWins(int multiplier) {
    WinMultiplier = multiplier;
    for (ComboV2& combo : ReelsCombos()) combo.Factor *= multiplier;
}

void FreeSpins::advance(FreeSpinsEvaluationData& data, bool isTriggered) {
    if (_machine.CurrentGameState == GameEvaluationState::BASE_GAME) {
        if (isTriggered) start(data);
        return;
    }
    // The spin just played is taken off before new ones are added. With a Count of 10, a trigger
    // on the last spin goes from 1 to 0 to 10, so the free spins go on.
    _left--;
    if (isTriggered) {
        _left += _rules.Count;
        data.FreeSpinsRetriggered = _rules.Count;
    }
    data.FreeSpinsLeft = _left;
    if (_left == 0) finish();
}

void FreeSpins::start(FreeSpinsEvaluationData& data) {
    data.IsFreeSpinsTriggered = true;
    data.FreeSpinsLeft = _left = _rules.Count;
    _machine.retain();
    _machine.CurrentGameState = GameEvaluationState::BONUS_GAME;
    if (_rules.FreeContext != _rules.BaseContext) _machine.mathConfig().ActivateContext(_rules.FreeContext);
}

void FreeSpins::finish() {
    _machine.realease();
    _machine.CurrentGameState = GameEvaluationState::BASE_GAME;
    if (_rules.FreeContext != _rules.BaseContext) _machine.mathConfig().ActivateContext(_rules.BaseContext);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
