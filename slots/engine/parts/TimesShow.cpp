#include "slots/engine/parts/TimesShow.h"

#include "slots/engine/dress/MultiplierSign.h"

namespace pyxa {

TimesShow::TimesShow(SlotGameController& game, const Deciding<WinsMultiplied>& rule) : Show(game, rule), _rule(rule) {
    _sign = addMultiplierSign(game.object(), game.Look.Main);
}

Routine TimesShow::begin(const Spin&) {
    _sign->show(1);
    co_return;
}

Routine TimesShow::settle(const Spin& spin) {
    const WinsMultiplied* multiplied = _rule.in(spin);
    if (!multiplied || spin.lineWin() == 0) co_return;
    game().play("multiplier_up");
    _sign->show(static_cast<int>(multiplied->Times));
    co_await game().pause(0.75);
}

void TimesShow::breakOff() {
    _sign->show(1);
}

}  // namespace pyxa
