/*
 * Gives each coin that lands a value of its own and, if told to, pays for the coins in sight. The
 * constructor reads the values and weights, join makes one coin symbol per value, draw puts these
 * in at Step::Values, and pay adds up their factors at Step::Collect. What pay has added is noted
 * in the spin as a range of combos, which paid reads later.
 */
#include "slots/engine/parts/ValuedCoinsRule.h"

#include <algorithm>

#include "slots/engine/math/TextTable.h"

namespace pyxa {

ValuedCoinsRule::ValuedCoinsRule(Rules& rules, const ValuedCoins& options)
    : Deciding(rules, options.Name),
      Coin(rules.Tables.symbol(options.Coin)),
      PaidBy(options.PaidBy.empty() ? nullptr : rules.Tables.symbol(options.PaidBy)),
      _alike(options.Alike.empty() ? nullptr : rules.Tables.symbol(options.Alike)),
      _in(rules, options.In),
      _pays(options.Pays),
      _on(options.On),
      _values(rules, options.Values) {
    testersFix(_values);
    rules.Tables.record(options.Coin, options.Pays);
    if (!_on.empty()) rules.Tables.record(_on);
    if (!options.Later.empty()) rules.Tables.record(options.Later);
    for (std::string_view text : split(options.Later, ",\n")) {
        const auto [valued, weights] = divide(text, ':');
        std::vector<int> list;
        for (std::string_view weight : split(weights)) list.push_back(wholeNumber(weight));
        // The weights stand for the values by position, so a list of another length couldn't be
        // matched to them.
        if (list.size() != _values.size()) throw std::invalid_argument("Each value needs a weight");
        _later.emplace(wholeNumber(trim(valued)), std::move(list));
    }
    for (std::string_view symbol : {options.Alike, options.PaidBy}) {
        if (!symbol.empty()) rules.Tables.record(symbol);
    }
}

void ValuedCoinsRule::join(Order& order) {
    _in.connect();
    _values.connect();
    if (!_on.empty()) _lit = &_rules.part<ActiveReelsRule>(_on);
    // In the order of the values, since the index drawn from _values picks the coin here.
    for (const Prizes::Prize& value : _values)
        _coins.push_back(_rules.Tables.withFactor(Coin, value.Factor, value.Name));
    order.at<&ValuedCoinsRule::draw>(Step::Values, *this);
    if (_pays) order.at<&ValuedCoinsRule::pay>(Step::Collect, *this);
}

void ValuedCoinsRule::draw(Spin& spin) {
    if (!_in(spin)) return;
    // Only later weights depend on how many coins there are. The number rises with each coin
    // drawn, so the weights may change within one spin.
    int valued = _later.empty() ? 0 : count(spin);
    for (SpunReel& reel : spin.Reels) {
        // Coins on held reels keep the values they have.
        if (reel.IsHeld || !reel.shows(Coin)) continue;
        for (std::size_t row = 0; row < reel.symbols().size(); row++) {
            if (reel.symbols()[row]->is(Coin)) reel.replace(row, next(valued++));
        }
    }
}

Symbol ValuedCoinsRule::next(int valued) {
    if (_values.size() == 0) return _coins.at(0);
    // The last entry that isn't above the number counts. With entries at 7 and 10, six coins use
    // the usual weights, 7 to 9 the first list, and 10 or more the second.
    const auto later = _later.upper_bound(valued);
    return _coins[later == _later.begin() ? _values.draw() : _values.draw(std::prev(later)->second)];
}

int ValuedCoinsRule::count(const Spin& spin) const {
    std::ptrdiff_t count = 0;
    for (const SpunReel& reel : spin.Reels)
        count += std::ranges::count_if(reel.symbols(), [this](Symbol symbol) { return isCoin(symbol); });
    return static_cast<int>(count);
}

double ValuedCoinsRule::total(const Spin& spin) const {
    double total = 0;
    for (const SpunReel& reel : spin.Reels) {
        for (Symbol symbol : reel.symbols()) total += isCoin(symbol) ? symbol->factor() : 0;
    }
    return total;
}

// Coins with a name are paid under it, so that the part that has given it can add to the win.
void ValuedCoinsRule::pay(Spin& spin) {
    const auto isThere = [this](const SpunReel& reel) { return reel.shows(PaidBy); };
    if (!_in(spin) || (PaidBy && std::ranges::none_of(spin.Reels, isThere))) return;
    // Marks where this part's combos begin: with three before and five after, First is 3 and Count
    // is 2. The range holds only as long as nothing is put in before it.
    const std::size_t before = spin.allCombos().size();
    double plain = 0;
    for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
        if (!paysOn(spin, reel)) continue;
        for (Symbol symbol : spin.Reels[reel].symbols()) {
            if (!isCoin(symbol)) continue;
            // Coins without a title are gathered into one payment: 0.5 and 1 pay 1.5 under Name.
            symbol->Title.empty() ? void(plain += symbol->factor()) : spin.pay(symbol->Title, symbol->factor());
        }
    }
    if (plain > 0) spin.pay(Name, plain);
    const std::size_t count = spin.allCombos().size() - before;
    if (count == 0) return;
    CoinsPaid& paid = decide(spin);
    paid.First = before;
    paid.Count = count;
}

// Sums up the noted range only, not the combos of other parts; if pay has noted nothing, the combo
// is returned as it was made.
Combo ValuedCoinsRule::paid(const Spin& spin) const {
    Combo all;
    const CoinsPaid* paid = in(spin);
    if (!paid) return all;
    for (const Combo& combo : spin.allCombos().subspan(paid->First, paid->Count)) {
        all.Factor += combo.Factor;
        all.Coins += combo.Coins;
    }
    return all;
}

Symbol ValuedCoinsRule::passing(const Spin& spin, Symbol symbol, engine::Random& random) const {
    if (!symbol->is(Coin) || !_in(spin)) return symbol;
    return _coins[_values.size() > 0 ? _values.any(random) : 0];
}

}  // namespace pyxa
