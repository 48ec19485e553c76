#pragma once
#include "slots/engine/parts/ActiveReelsRule.h"
#include "slots/engine/parts/ValuedCoins.h"
#include "slots/engine/rules/During.h"
#include "slots/engine/rules/Prizes.h"

namespace Kelvra::Pyxa::Slots {

class ValuedCoinsRule : public Part {
public:
    ValuedCoinsRule(Rules& rules, const ValuedCoins& options);

    const Symbol Coin;
    bool isCoin(Symbol symbol) const { return *symbol == *Coin && symbol->Factor() > 0; }
    bool pays() const { return _pays; }
    int count(const Spin& spin) const;     // of those in sight
    double total(const Spin& spin) const;  // that all of them are worth, in bets
    bool paysOn(const Spin& spin, std::size_t reel) const { return !_lit || _lit->isActive(spin, reel); }
    Combo paid(const Spin& spin) const;  // all of it together

    void join(Order& order) override;
    Symbol passing(const Spin& spin, Symbol symbol, engine::Random& random) const override;
    std::vector<std::string> cheats() const override { return _values.cheats(); }
    void force(std::string_view value) override { _values.fix(value); }
    void show(SlotGameController& game) override;

private:
    void draw(Spin& spin);
    void pay(Spin& spin);

    During _in;
    const bool _pays;
    const std::string_view _on;
    const ActiveReelsRule* _lit = nullptr;
    Prizes _values;
    std::vector<Symbol> _coins;  // one of each value
};

}  // namespace Kelvra::Pyxa::Slots
