/*
 * Describes a machine with one line and adds a feature of its own, the furnace, as options, a rule
 * and a show. The rule counts glowing symbols, lets a board of orbs raise the step when the bet
 * allows it, and then records and pays the final step. The show lights bulbs first for the symbols
 * and later for the orbs, from the same record. The options stand before the machine, which uses
 * them, and make() comes last, as it needs both classes complete.
 */
#include <algorithm>

#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

// The more symbols glow, the hotter it is, and the more it pays. The player may break orbs of glass before, which can
// bring it to the next step.
struct Furnace {
    // Also the name under which the win is paid, and the word on the boards for an orb that brings
    // a step. The three must stay the same.
    std::string_view Name = "HEAT";
    std::string_view When;
    // Has one step more than there are counts of symbols: 3 to 6 use the first four, and the fifth
    // can be reached only through an orb.
    std::string_view Steps;                                 // in bets, for three symbols, for four …
    std::string_view Orbs = "Orbs", LastOrbs = "LastOrbs";  // boards; the second one is for all symbols there can be
    // False still leaves the rule paying for the symbols; only the boards stay closed.
    bool OpensThem = false;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line in the glassworks. Glowing symbols heat the furnace wherever they lie; three or more pay. Bigger bets also
// break orbs of glass, which hold more coins or another step of heat.
MACHINE(Machine090, "Glassblower's Orbs") {
    look({.Main = "#8a3a1c",
          .Accent = "#ffd070",
          .Buttons = "#2a6a8a",
          .InfoButton = "#5a3a8a",
          .Paper = "#f2ecdc",
          .BackgroundMain = "#ff9a50",
          .Symbols = "H1 vase; H1W vase-hot; H2 swan; H2W swan-hot; H3 bottle; H3W bottle-hot; L1 goblet; L1W "
                     "goblet-hot; SEVEN color=#b8382a; BAR2 color=#8a3a1c; BAR1 color=#8a3a1c",
          .Music = "machine_music_night",
          .Tunes = "10"});
    oldTimer();
    symbols("H1 H1W H2 H2W H3 H3W L1 L1W SEVEN BAR2 BAR1 BLANK");
    group("HOT", "H1W H2W H3W L1W");
    // Each strip has two glowing symbols with one blank between them. A stop on that blank shows
    // both, so three reels show six at most. A stop on one of them shows just that one.
    reels(R"(
          3 | BLANK:12? BAR1:328+ BLANK:12? H2:100 BLANK:12? L1:160 BLANK:40 H1W:40 BLANK:60 L1W:80 BLANK:40 BAR2:200
              BLANK:12? SEVEN:90 BLANK:12? H3:140 BLANK:12? BAR1:300+ BLANK:12? H1:60 BLANK:12? L1:120
         15 | BLANK:12? L1:150 BLANK:12? BAR2:200 BLANK:12? H1:56 BLANK:12? BAR1:319+ BLANK:40 H2W:50 BLANK:60 H3W:60
              BLANK:40 L1:130 BLANK:12? SEVEN:80 BLANK:12? H3:120 BLANK:12? BAR1:279+ BLANK:12? H2:70
          7 | BLANK:12? H3:130 BLANK:12? BAR1:308+ BLANK:12? L1:150 BLANK:12? SEVEN:70 BLANK:40 L1W:70 BLANK:60 H3W:50
              BLANK:40 BAR2:190 BLANK:12? H2:80 BLANK:12? BAR1:280+ BLANK:12? H1:50 BLANK:12? L1:110
    )");
    lines(1, R"(
        H1        300  all  H1 H1W
        SEVEN     150  all  SEVEN
        H2        100  all  H2 H2W
        H3        50   all  H3 H3W
        L1        20   all  L1 L1W
        BAR2      15   all  BAR2
        BAR1      3    all  BAR1
        ANY VASE  4    all  H1 H1W H2 H2W H3 H3W L1 L1W
        ANY BAR   1    all  BAR2 BAR1
    )");
    // Counts add up to 14, the number of orbs in rows of 5, 4 and 5. Two orbs hold HEAT, so five
    // symbols can still rise from 100 over 250 to 2,000.
    add(PickBoard{.Name = "Orbs",
                  .Prizes = "1+:1 1:3 2:4 3:2 4:1 5:1 HEAT:2",
                  .AreDealt = true,
                  .Title = "BREAK THREE ORBS",
                  .Cover = "orb",
                  .Inside = "shards",
                  .Rows = "5 4 5"});
    // For six symbols, which have only the step to 2,000 above them. So there is one HEAT here and
    // one more 4 in its place; a second HEAT would lead past the end of the steps.
    add(PickBoard{.Name = "LastOrbs",
                  .Prizes = "1+:1 1:3 2:4 3:2 4:2 5:1 HEAT:1",
                  .AreDealt = true,
                  .Title = "BREAK THREE ORBS",
                  .Cover = "orb",
                  .Inside = "shards",
                  .Rows = "5 4 5"});
    add(Furnace{.When = "any>=3 HOT", .Steps = "10 25 100 250 2000"});
    add(Landings{.When = "any>=1 HOT"});
    add(Tips{.Says = R"(
        THREE GLOWING PIECES ON THE LINE OR BESIDE ITS BLANKS PAY
        THE MORE GLASS GLOWS, THE MORE THE FURNACE PAYS
    )"});
    add(BetSign{.Says = "Bet 1,000+ to Break the Orbs"});
    // Stop 8 on the first strip and 10 on the others are the blanks between two glowing symbols,
    // which makes 2 + 2 + 2 = 6. THREE GLOW has one, two and none.
    presets(
        "THREE GLOW: 10 10 7 mini_game, FOUR GLOW: 8 10 1 mini_game, SIX GLOW: 8 10 10 mini_game, H1: 19 5 19 "
        "mega_win, SEVEN: 13 15 7 super_win, H2: 3 21 15 super_win, H3: 15 17 1 super_win");
    tell("H1W H2W H3W L1W",
         "Glowing glass on the line or next to a blank on it heats the furnace: 3, 4, 5 or 6 symbols pay 10, 25, 100 "
         "or 250 bets.");
    tell("H1W H2W H3W L1W",
         "From bets of 1,000 on you then break three orbs. They hold up to 5 bets, another orb, or one more step for "
         "the furnace, which may then pay 2,000 bets.");
    returns(0.9288, 0xd009af1179732b2d);

    fromBet(1000);
    add(BetSign{.Says = "The Orbs are Yours to Break"});
    // The marked blanks weigh 60 in place of 12, which pays for the orbs: the return is 0.9289,
    // next to 0.9288 without them. The blanks around the glowing symbols keep their weights.
    reels(R"(
          3 | BLANK:60? BAR1:328+ BLANK:60? H2:100 BLANK:60? L1:160 BLANK:40 H1W:40 BLANK:60 L1W:80 BLANK:40 BAR2:200
              BLANK:60? SEVEN:90 BLANK:60? H3:140 BLANK:60? BAR1:300+ BLANK:60? H1:60 BLANK:60? L1:120
         15 | BLANK:60? L1:150 BLANK:60? BAR2:200 BLANK:60? H1:56 BLANK:60? BAR1:320+ BLANK:40 H2W:50 BLANK:60 H3W:60
              BLANK:40 L1:130 BLANK:60? SEVEN:80 BLANK:60? H3:120 BLANK:60? BAR1:278+ BLANK:60? H2:70
          7 | BLANK:60? H3:130 BLANK:60? BAR1:308+ BLANK:60? L1:150 BLANK:60? SEVEN:70 BLANK:40 L1W:70 BLANK:60 H3W:50
              BLANK:40 BAR2:190 BLANK:60? H2:80 BLANK:60? BAR1:280+ BLANK:60? H1:50 BLANK:60? L1:110
    )");
    add(Furnace{.When = "any>=3 HOT", .Steps = "10 25 100 250 2000", .OpensThem = true});
    returns(0.9289, 0x82838d5107918d66);
}

namespace pyxa {
namespace {

// What the rule decided for a spin, kept for the show. Step already includes what the orbs
// brought, so it may be higher than the symbols alone give.
struct FurnaceHeated : Decision {
    std::size_t Step = 0;
    bool HasOrbs = false;  // whose board tells the sum
    void members(engine::Members& m) override { m("Step", Step)("HasOrbs", HasOrbs); }
};

// Works out the step in heat() and shares it with the boards through _step. A board calls award()
// while heat() waits for it, so _step is right only between the reset at the start and the payment
// at the end.
class FurnaceRule : public Deciding<FurnaceHeated> {
public:
    FurnaceRule(Rules& rules, const Furnace& options)
        : Deciding(rules, options.Name),
          When(rules, options.When),
          Steps(rules.Tables.weightedNumbers(options.Steps).Values),
          _options(options) {
        if (options.OpensThem) rules.Tables.record(options.Orbs, options.LastOrbs);
    }

    const Trigger When;
    const std::vector<double> Steps;  // in bets

    // That the symbols in sight bring, before any orb. There are three of them at least.
    std::size_t stepOf(const Spin& spin) const {
        // Three symbols give 0 and six give 3; more would count as six. Fewer than three would go
        // below zero and wrap to a huge index, so callers check first.
        return static_cast<std::size_t>(std::min(When.count(spin), most) - fewest);
    }

    void join(Order& order) override {
        // Looks up both boards by name, even when this furnace does not open them.
        _orbs = &_rules.part(_options.Orbs);
        _lastOrbs = &_rules.part(_options.LastOrbs);
        order.at<&FurnaceRule::heat>(Step::Features, *this);
    }
    void award(Spin&, int steps) override { _step += static_cast<std::size_t>(steps); }  // by an orb
    double paysWith(const Spin& spin, int steps) const override {
        // Tells what the spin would pay with some steps more. With four symbols and one step that
        // is Steps[2], or 100 bets. at() throws if the steps lead past the end.
        return in(spin) ? Steps.at(stepOf(spin) + static_cast<std::size_t>(steps)) : 0;
    }

private:
    static constexpr int fewest = 3, most = 6;

    void heat(Spin& spin) {
        const int symbols = When.count(spin);
        if (symbols < fewest) return;
        // Must be set before the board opens, as award() adds to it, and it may still hold the
        // step of an earlier spin. Four symbols set 1, and a HEAT makes it 2, so 100 bets are paid
        // and not 25.
        _step = stepOf(spin);
        if (_options.OpensThem) (symbols >= most ? _lastOrbs : _orbs)->award(spin, 1);
        // Recorded after the board, to catch its steps, and before the payment, so that a win by
        // this name has a decision behind it.
        FurnaceHeated& heated = decide(spin);
        heated.Step = _step;
        heated.HasOrbs = _options.OpensThem;
        spin.pay(Name, Steps.at(_step));
    }

    const Furnace _options;
    Part *_orbs = nullptr, *_lastOrbs = nullptr;
    std::size_t _step = 0;
};

// Lights a bulb of glass beside the reels for each step.
class FurnaceShow : public Show {
public:
    FurnaceShow(SlotGameController& game, FurnaceRule& rule) : Show(game, rule), _rule(rule) {}

    // Lights only what the symbols bring. The final step is known by now, but showing it would
    // give away what the orbs hold.
    Routine collect(const Spin& spin) override {  // before the orbs, which come in great scenes
        if (!_rule.in(spin)) co_return;
        co_await game().showTrigger(_rule.When.in(spin), "bonus_trigger");
        co_await heat(_rule.stepOf(spin));
    }
    Routine tellHidden(const Spin& spin, const Combo& won) override {  // an orb may have brought another step
        // Lights just the bulbs that are missing, as _lit is kept since collect(). The decision is
        // there whenever this rule has won, for heat() records it before it pays.
        if (won.RuleName == _rule.Name) co_await heat(_rule.in(spin)->Step);
    }
    Routine play(const Spin& spin) override {
        const FurnaceHeated* heated = _rule.in(spin);
        // With orbs the board tells the whole sum, so counting here as well would show the win
        // twice.
        if (!heated || heated->HasOrbs) co_return;
        const double bets = _rule.Steps[heated->Step];
        const std::int64_t win = inCoins(bets, spin.Bet);
        co_await game().PopUp->tell(win, {.Title = "THE FURNACE"});
        game().Music->playTune(bets);
        game().count(win);
    }
    void rest(const Spin&) override { breakOff(); }
    void breakOff() override {
        _lit = 0;
        game().Lights->upTo("heat", 0);
    }

private:
    Routine heat(std::size_t step) {
        // Steps count from 0 and bulbs from 1, so step 1 lights two bulbs. A step already lit does
        // nothing, which lets collect() and tellHidden() call this one after the other.
        while (_lit <= step) {
            game().Lights->upTo("heat", static_cast<int>(++_lit));
            game().play("meter_step");
            co_await seconds(0.35);
        }
    }

    const FurnaceRule& _rule;
    std::size_t _lit = 0;  // bulbs
};

Part* Furnace::make(Rules& rules) const {
    // The new part belongs to the caller. The rule copies these options, but the names in them are
    // views, so their text has to outlive it, as literals do.
    return new Shown<FurnaceRule, FurnaceShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
