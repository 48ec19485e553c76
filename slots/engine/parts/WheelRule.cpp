#include "slots/engine/parts/WheelRule.h"

namespace Kelvra::Pyxa::Slots {

Part* Wheel::make(Rules& rules) const {
    return new WheelRule(rules, *this);
}

WheelRule::WheelRule(Rules& rules, const Wheel& options)
    : Deciding(rules, options.Name),
      Look(options),
      When(rules, options.When),
      Wedges(rules, options.Wedges),
      _in(rules, options.In) {}

void WheelRule::join(Order& order) {
    _in.connect();
    Wedges.connect();
    order.at<&WheelRule::turn>(Step::Features, *this);
}

const Prizes::Prize& WheelRule::stop(WheelTurned& turned) {
    const std::size_t wedge = Wedges.draw();
    turned.Wedges.push_back(static_cast<int>(wedge));
    return Wedges[wedge];
}

void WheelRule::award(Spin& spin, int turns) {
    WheelTurned& turned = decide(spin);
    for (int i = 0; i < turns; i++) {
        const Prizes::Prize& prize = stop(turned);
        if (prize.isPlain()) turned.Win += inCoins(prize.Factor, spin.Bet);
        Wedges.give(spin, prize, Name);
    }
}

void WheelRule::multiply(Spin& spin, std::int64_t coins) {
    WheelTurned& turned = decide(spin);
    const std::int64_t win = inCoins(stop(turned).Factor, coins);
    turned.Win += win;
    spin.pay(Name, 0, win);
}

void WheelRule::multiplyBets(Spin& spin, double bets) {
    WheelTurned& turned = decide(spin);
    const double factor = stop(turned).Factor * bets;
    turned.Win += inCoins(factor, spin.Bet);
    spin.pay(Name, factor);
}

}  // namespace Kelvra::Pyxa::Slots
