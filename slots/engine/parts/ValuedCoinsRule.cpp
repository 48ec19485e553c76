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
      _values(rules, options.Values) {
    rules.Tables.record(options.Coin, options.Pays);
}

void ValuedCoinsRule::join(Order& order) {
    _in.connect();
    _values.connect();
    for (const Prizes::Prize& value : _values) _coins.push_back(_rules.Tables.withFactor(Coin, value.Factor));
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

void ValuedCoinsRule::pay(Spin& spin) {
    if (const double all = _in(spin) ? total(spin) : 0; all > 0) spin.pay(Name, all);
}

Symbol ValuedCoinsRule::passing(const Spin& spin, Symbol symbol, engine::Random& random) const {
    if (*symbol != *Coin || !_in(spin)) return symbol;
    return _coins[random.below(static_cast<std::uint32_t>(_coins.size()))];
}

}  // namespace Kelvra::Pyxa::Slots
