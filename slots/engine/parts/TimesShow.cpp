/*
 * Shows on a sign by how much the wins of a spin are multiplied. A spin begins at 1, settle raises
 * the sign from the rule's decision if a line has won, and a new bet or the end of a feature sets
 * it back.
 */
#include "slots/engine/parts/TimesShow.h"

#include "slots/engine/dress/MultiplierSign.h"
#include "slots/engine/dress/RisingSound.h"

namespace pyxa {

TimesShow::TimesShow(SlotGameController& game, const Deciding<WinsMultiplied>& rule) : Show(game, rule), _rule(rule) {
    _sign = addMultiplierSign(game);
}

// Nobody should raise the bet for what has multiplied the last win.
void TimesShow::refresh() {
    if (game().hasNewBet()) breakOff();
}

Routine TimesShow::begin(const Spin&) {
    _sign->show(1);
    co_return;
}

Routine TimesShow::settle(const Spin& spin) {
    const WinsMultiplied* multiplied = _rule.in(spin);
    if (!multiplied || multiplied->Times <= 1 || spin.lineWin() == 0) co_return;
    // Without symbols there is a single raise; the comparison becomes the step, 1 from five times
    // on and otherwise 0.
    if (multiplied->Symbols.empty()) co_return co_await raise(multiplied->Times, multiplied->Times >= 5);
    double times = 1;
    for (int step = 0; const auto& [at, own] : multiplied->Symbols) {
        game().reels().ReelControllers[at.Reel]->getCurrentDisplayedSymbols()[at.Row]->view().Animator->play();
        // The factors build on each other: 2, 3 and 5 show 2, 6 and 30, at steps 0, 1 and 2.
        co_await raise(times *= own, step++);
    }
}

Routine TimesShow::raise(double times, int step) {
    playRising(game(), "multiplier_up", step);
    // The cast drops any fraction: 2.5 shows as 2.
    _sign->show(static_cast<int>(times));
    co_await game().pause(0.75);
}

// What has multiplied wins in a feature doesn't do so after it.
void TimesShow::rest(const Spin& spin) {
    const Spin* next = game().nextSpin();
    const bool goesOn = next && next->Modes.back() == spin.Modes.back();
    if (!spin.isBaseGame() && !goesOn) breakOff();
}

void TimesShow::breakOff() {
    _sign->show(1);
}

}  // namespace pyxa
