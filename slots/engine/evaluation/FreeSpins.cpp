/*
 * Keeps the count of free spins and switches the machine between base and bonus game. A win in the
 * base game retains the machine, so that its results announce a next spin; the last free spin
 * releases it and brings the base context back. The data's own methods multiply the combos found
 * so far, so they belong after the evaluation of the rules.
 */
#include "slots/engine/evaluation/FreeSpins.h"

namespace Kelvra::Pyxa::Slots {

void FreeSpinsEvaluationData::multiplyWins(int multiplier) {
    WinMultiplier = multiplier;
    for (Combo& combo : ReelsCombos()) combo.Factor *= multiplier;
}

void FreeSpinsEvaluationData::multiplyWinsByWilds(int ruleSetId) {
    double multiplier = 1;
    // Factors multiply across the reels: 2, 1 and 3 make 6. A fraction in the product is cut off.
    for (const auto& reel : ReelsData()) multiplier *= multiplyFactors(reel->VisibleStops());
    WinMultiplier = static_cast<int>(multiplier);
    for (Combo& combo : ReelsCombos()) {
        if (combo.RuleSetId == ruleSetId) combo.Factor *= WinMultiplier;
    }
}

void FreeSpins::award(FreeSpinsEvaluationData& data, int freeSpins) {
    if (_machine.CurrentGameState == GameEvaluationState::BASE_GAME) {
        if (freeSpins > 0) start(data, freeSpins);
        return;
    }
    // The spin being played is used up here: with 3 left, a retrigger of 10 leaves 12. The base
    // spin that starts them costs none.
    _left += freeSpins - 1;
    data.FreeSpinsRetriggered = freeSpins;
    data.FreeSpinsLeft = _left;
    if (_left == 0) finish();
}

void FreeSpins::start(FreeSpinsEvaluationData& data, int freeSpins) {
    data.IsFreeSpinsTriggered = true;
    data.FreeSpinsLeft = _left = freeSpins;
    _machine.retain();
    _machine.CurrentGameState = GameEvaluationState::BONUS_GAME;
    if (_rules.FreeContext != _rules.BaseContext) _machine.mathConfig().ActivateContext(_rules.FreeContext);
}

void FreeSpins::finish() {
    _machine.realease();
    _machine.CurrentGameState = GameEvaluationState::BASE_GAME;
    if (_rules.FreeContext != _rules.BaseContext) _machine.mathConfig().ActivateContext(_rules.BaseContext);
}

}  // namespace Kelvra::Pyxa::Slots
