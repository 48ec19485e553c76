#include "slots/engine/parts/WheelRule.h"

#include <algorithm>

namespace Kelvra::Pyxa::Slots {

Part* Wheel::make(Rules& rules) const {
    return new WheelRule(rules, *this);
}

WheelRule::WheelRule(Rules& rules, const Wheel& options)
    : Deciding(rules, options.Name),
      Look(options),
      When(rules, options.When),
      Wedges(rules, options.Wedges),
      _in(rules, options.In) {
    if (Look.TurnsOn) rules.Tables.record("turns on");
}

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
        while (give(spin, turned)) {
        }
    }
}

bool WheelRule::give(Spin& spin, WheelTurned& turned) {
    const Prizes::Prize& prize = stop(turned);
    const std::span<const int> before(turned.Wedges.begin(), turned.Wedges.end() - 1);
    if (Look.TurnsOn && std::ranges::find(before, turned.Wedges.back()) != before.end()) return false;
    if (prize.isPlain()) turned.Win += inCoins(prize.Factor, spin.Bet);
    Wedges.give(spin, prize, Name);
    return Look.TurnsOn && prize.isPaid();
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
