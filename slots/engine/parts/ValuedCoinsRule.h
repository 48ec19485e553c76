#pragma once
#include <map>

#include "slots/engine/parts/ActiveReelsRule.h"
#include "slots/engine/parts/ValuedCoins.h"
#include "slots/engine/rules/During.h"
#include "slots/engine/rules/Prizes.h"

namespace pyxa {

struct CoinsPaid : Decision {
    std::size_t First = 0, Count = 0;  // of the spin's wins that they are

    void members(engine::Members& m) override { m("First", First)("Count", Count); }
};

class ValuedCoinsRule : public Deciding<CoinsPaid> {
public:
    ValuedCoinsRule(Rules& rules, const ValuedCoins& options);

    const Symbol Coin, PaidBy;
    bool isKind(const SlotSymbol& symbol) const { return symbol.is(Coin) || symbol.is(_alike); }
    bool isCoin(Symbol symbol) const { return isKind(*symbol) && symbol->factor() > 0; }
    // Once it has gained anything, or is multiplied, players want to see how much it is worth.
    bool isJackpot(const SlotSymbol& coin) const {
        return !coin.Title.empty() && _rules.worth(coin.Title) == coin.factor();
    }
    Symbol next(int valued);  // coin, after so many that have a value
    const Prizes& values() const { return _values; }
    Symbol coin(std::size_t value) const { return _coins[value]; }
    bool pays() const { return _pays; }
    bool isWorthWon() const { return _values.size() == 0; }  // all are worth what another part has won
    bool isInBaseGame() const { return _in.isInBaseGame(); }
    bool isOn(const Spin& spin) const { return _in(spin); }
    int count(const Spin& spin) const;     // of those in sight
    double total(const Spin& spin) const;  // that all of them are worth, in bets
    bool paysOn(const Spin& spin, std::size_t reel) const { return !_lit || _lit->isActive(spin, reel); }
    Combo paid(const Spin& spin) const;  // all of it together
    // The same coin, if it were worth so many bets.
    Symbol valued(Symbol coin, double bets) const { return _rules.Tables.withFactor(coin, bets, coin->Title); }

    void join(Order& order) override;
    void award(Spin&, int bets) override { _coins = {_rules.Tables.withFactor(Coin, bets)}; }
    Symbol passing(const Spin& spin, Symbol symbol, engine::Random& random) const override;

private:
    void draw(Spin& spin);
    void pay(Spin& spin);

    const Symbol _alike;
    During _in;
    const bool _pays;
    const std::string_view _on;
    const ActiveReelsRule* _lit = nullptr;
    Prizes _values;
    std::map<int, WeightList> _later;
    std::vector<Symbol> _coins;  // one of each value
};

}  // namespace pyxa
