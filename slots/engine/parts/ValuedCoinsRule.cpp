#include "slots/engine/parts/ValuedCoinsRule.h"

#include <algorithm>

namespace Kelvra::Pyxa::Slots {

Part* ValuedCoins::make(Rules& rules) const {
    return new ValuedCoinsRule(rules, *this);
}

ValuedCoinsRule::ValuedCoinsRule(Rules& rules, const ValuedCoins& options)
    : Part(rules, options.Name),
      Coin(rules.Tables.symbol(options.Coin)),
      _in(rules, options.In),
      _pays(options.Pays),
      _on(options.On),
      _values(rules, options.Values) {
    rules.Tables.record(options.Coin, options.Pays);
    if (!_on.empty()) rules.Tables.record(_on);
}

void ValuedCoinsRule::join(Order& order) {
    _in.connect();
    _values.connect();
    if (!_on.empty()) _lit = &_rules.part<ActiveReelsRule>(_on);
    for (const Prizes::Prize& value : _values)
        _coins.push_back(_rules.Tables.withFactor(Coin, value.Factor, value.Name));
    order.at<&ValuedCoinsRule::draw>(Step::Values, *this);
    if (_pays) order.at<&ValuedCoinsRule::pay>(Step::Collect, *this);
}

void ValuedCoinsRule::draw(Spin& spin) {
    if (!_in(spin)) return;
    for (SpunReel& reel : spin.Reels) {
        if (reel.IsHeld || !reel.shows(Coin)) continue;
        for (std::size_t row = 0; row < reel.Symbols().size(); row++) {
            if (*reel.Symbols()[row] == *Coin) reel.replace(row, _coins[_values.draw()]);
        }
    }
}

int ValuedCoinsRule::count(const Spin& spin) const {
    std::ptrdiff_t count = 0;
    for (const SpunReel& reel : spin.Reels)
        count += std::ranges::count_if(reel.Symbols(), [this](Symbol symbol) { return isCoin(symbol); });
    return static_cast<int>(count);
}

double ValuedCoinsRule::total(const Spin& spin) const {
    double total = 0;
    for (const SpunReel& reel : spin.Reels) {
        for (Symbol symbol : reel.Symbols()) total += isCoin(symbol) ? symbol->Factor() : 0;
    }
    return total;
}

// Coins with a name are paid under it, so that the part that has given it can add to the win.
void ValuedCoinsRule::pay(Spin& spin) {
    if (!_in(spin)) return;
    double plain = 0;
    for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
        if (!paysOn(spin, reel)) continue;
        for (Symbol symbol : spin.Reels[reel].Symbols()) {
            if (!isCoin(symbol)) continue;
            symbol->Title.empty() ? void(plain += symbol->Factor()) : spin.pay(symbol->Title, symbol->Factor());
        }
    }
    if (plain > 0) spin.pay(Name, plain);
}

Combo ValuedCoinsRule::paid(const Spin& spin) const {
    Combo all;
    if (!_pays || !_in(spin)) return all;
    for (const Combo& combo : spin.FeaturesCombos()) {
        const auto isNamed = [&](const Prizes::Prize& value) { return value.Name == combo.RuleName; };
        if (combo.RuleName != Name && std::ranges::none_of(_values, isNamed)) continue;
        all.Factor += combo.Factor;
        all.Coins += combo.Coins;
    }
    return all;
}

Symbol ValuedCoinsRule::passing(const Spin& spin, Symbol symbol, engine::Random& random) const {
    if (*symbol != *Coin || !_in(spin)) return symbol;
    return _coins[random.below(static_cast<std::uint32_t>(_coins.size()))];
}

}  // namespace Kelvra::Pyxa::Slots
