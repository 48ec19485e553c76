/*
 * Averages the bets of paid spins and, when awarded, has another part give its gifts at that
 * average. The award empties the average, so the next one starts from nothing. Free spins that
 * follow are played at the same bet until a paid spin resets it. The show announces the bet
 * wherever a spin holds the decision.
 */
#include "slots/engine/parts/AtAverageBet.h"

#include "core/utility/StringUtil.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/AverageBet.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {
namespace {

struct BetAveraged : Decision {
    std::int64_t Bet = 0;

    void members(engine::Members& m) override { m("Bet", Bet); }
};

class AtAverageBetRule : public Deciding<BetAveraged> {
public:
    AtAverageBetRule(Rules& rules, const AtAverageBet& options)
        : Deciding(rules, options.Name), _openedName(options.Opens) {
        rules.Tables.record(options.Name, options.Opens);
    }

    void join(Order& order) override {
        // award() relies on this pointer, so the parts have to be joined before anything is
        // awarded.
        _opens = &_rules.part(_openedName);
        order.at<&AtAverageBetRule::begin>(Step::Begin, *this);
    }
    void award(Spin& spin, int count) override;
    void kept(engine::Members& m) override { _average.members(m); }
    void check() override { _average.check(); }
    std::vector<std::string> cheats() const override { return {"1000", "1000 20"}; }  // that bet, and so many of them
    void force(std::string_view betAndCount) override;

private:
    void begin(Spin& spin);

    // A view only: the text in the options has to outlive the rule.
    const std::string_view _openedName;
    Part* _opens = nullptr;
    AverageBet _average;
    std::int64_t _bet = 0;  // of the free spins that it has opened in this game
};

void AtAverageBetRule::begin(Spin& spin) {
    if (spin.isBaseGame()) {
        // The bet is counted at the start of the spin, so one that fills the meter is itself part
        // of the average.
        _average.count(spin.Bet);
        _bet = 0;
    } else if (_bet > 0) {
        // With _bet at 0 the free spins were not opened from here, and they keep their bet.
        spin.Bet = _bet;
    }
}

void AtAverageBetRule::force(std::string_view betAndCount) {
    constexpr std::int64_t most = 1000;
    const auto [bet, count] = divide(betAndCount, ' ');
    _average = {};
    // Without a second number the bet is counted once; "1000 20" counts it twenty times. The cap
    // keeps a huge number from holding up the loop.
    const std::int64_t bets = std::min(engine::readInteger(count).value_or(1), most);
    for (std::int64_t i = 0; i < bets; i++) _average.count(engine::readInteger(bet).value_or(0));
    check();
}

// What is won at once belongs to a spin that is paid at the player's own bet.
void AtAverageBetRule::award(Spin& spin, int count) {
    _bet = std::exchange(_average, {}).rounded(_rules.Randomizer);
    decide(spin).Bet = spin.GiftBet = _bet;
    const std::size_t before = spin.allCombos().size();
    // The opened part sees the average as the spin's bet while it awards, and the player's own bet
    // is put back right after.
    const std::int64_t own = std::exchange(spin.Bet, _bet);
    _opens->award(spin, count);
    spin.Bet = own;
    const double times = static_cast<double>(_bet) / static_cast<double>(own);
    // A prize's Factor is in bets of this spin, so it is converted. At an average of 50 and an own
    // bet of 200, a prize of 10 becomes 2.5, and both are worth 500. Combos from before the award
    // are left as they were.
    for (Combo& prize : spin.allCombos().subspan(before)) prize.Factor *= times;
}

class AtAverageBetShow : public Show {
public:
    AtAverageBetShow(SlotGameController& game, const AtAverageBetRule& rule) : Show(game, rule), _rule(rule) {}

    Routine play(const Spin& spin) override {
        const BetAveraged* averaged = _rule.in(spin);
        if (!averaged) co_return;
        co_await game().clearWins();
        co_await game().PopUp->announce("AVERAGE BET", StringUtil::getPriceFormat(averaged->Bet));
    }

private:
    const AtAverageBetRule& _rule;
};

}  // namespace

Part* AtAverageBet::make(Rules& rules) const {
    return new Shown<AtAverageBetRule, AtAverageBetShow>(rules, *this);
}

}  // namespace pyxa
