/*
 * Sets up a five-line game in which symbols with a key lead to single bonus spins named DIAMOND,
 * RUBY and BOTH. In paid spins three keys open the chests, whose prizes are the names of those
 * spins; within a bonus spin NextSpin draws such a name directly. WildReel fixes the middle reel
 * during DIAMOND and BOTH. Each of the two features made here has a rule, which decides and leaves
 * a decision in the spin, and a show, which acts when it finds that decision.
 */
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/During.h"
#include "slots/engine/rules/Prizes.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

// Marked symbols in a bonus spin win the next one at once, without chests.
struct NextSpin {
    std::string_view Name = "NextSpin";
    std::string_view When;    // see Trigger
    std::string_view Prizes;  // see Prizes
    std::string_view In;      // see During

    Part* make(Rules& rules) const;
};

// Before some bonus spins one reel turns alone until it is all wild, and stays so.
struct WildReel {
    std::string_view Name = "WildReel";
    // Reel counts from 1 and Stop from 0. On the middle strip, stop 9 is the second of three wilds
    // in a row, so wilds also fill the places above and below it.
    int Reel = 2, Stop = 9;
    std::string_view In;  // see During

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines under the roof. Symbols with a key open one of two chests, which hold a bonus spin that may win another.
MACHINE(Machine181, "Two Chests in the Attic") {
    look({.Main = "#4a3a7a",
          .Accent = "#ffe6b0",
          .Buttons = "#2a7a78",
          .InfoButton = "#a83a52",
          .Paper = "#f2e6d2",
          .BackgroundMain = "#8a6a58",
          .FreeGameMain = "#6a5a9a",
          .Symbols = "WILD cobweb; HORSE rocker; GRAMOPHONE gramophone; GLOBE globe; SEVEN color=#b8243a; BAR3 "
                     "color=#2a5a5a; BAR2 color=#2a5a5a; BAR1 color=#2a5a5a; SEVEN_W seven-key; BAR_3_W bar3-key; "
                     "BAR_2_W bar2-key; BAR_1_W bar1-key",
          .Music = "machine_music_clockwork",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD SEVEN HORSE GRAMOPHONE GLOBE BAR3 BAR2 BAR1 SEVEN_W BAR_3_W BAR_2_W BAR_1_W");
    // Each group joins a symbol with its twin that has a key and with the wild, so a key doesn't
    // spoil a line: SEVEN, SEVEN_W, WILD pays as three sevens.
    group("SEVENS", "SEVEN SEVEN_W WILD");
    group("BARS3", "BAR3 BAR_3_W WILD");
    group("BARS2", "BAR2 BAR_2_W WILD");
    group("BARS1", "BAR1 BAR_1_W WILD");
    reels(R"(
          4 | BAR1:230 GLOBE:150 BAR2:190 HORSE:80 BAR1:220 GRAMOPHONE:110 BAR_1_W:60 SEVEN:60 SEVEN_W:30 BAR3:120
              GLOBE:140 BAR2:180 HORSE:70 BAR1:210 WILD:26? GLOBE:130 BAR2:170 GRAMOPHONE:100 BAR3:130
          3 | GLOBE:150 BAR2:190 BAR_1_W:60 GRAMOPHONE:110 BAR_2_W:50 HORSE:80 BAR3:130 BAR1:210 WILD:9? WILD:6?
              WILD:9? BAR2:180 SEVEN:50 GLOBE:140 BAR1:220 HORSE:70 BAR3:120 GRAMOPHONE:100 BAR1:200 BAR2:170
              GLOBE:130
          7 | BAR2:190 GRAMOPHONE:100 BAR_3_W:50 HORSE:80 BAR1:220 GLOBE:140 BAR3:120 SEVEN:44 BAR2:180 BAR1:210
              GLOBE:130 SEVEN_W:24 GRAMOPHONE:90 BAR2:170 WILD:21? BAR1:200 HORSE:70 GLOBE:120 BAR3:110
    )");
    // The middle reel always stops where it is all wild.
    reels("wild", R"(
          4 | = 1
          9 | GLOBE:0 BAR2:0 BAR_1_W:0 GRAMOPHONE:0 BAR_2_W:0 HORSE:0 BAR3:0 BAR1:0 WILD:0 WILD:1 WILD:0 BAR2:0
              SEVEN:0 GLOBE:0 BAR1:0 HORSE:0 BAR3:0 GRAMOPHONE:0 BAR1:0 BAR2:0 GLOBE:0
          7 | = 3
    )");
    // A line bet is a fiftieth of the bet.
    lines(5, R"(
        WILD        100  all  WILD
        SEVEN       15   all  SEVENS
        HORSE       5    all  HORSE WILD
        GRAMOPHONE  3    all  GRAMOPHONE WILD
        BAR3        3    all  BARS3
        GLOBE       1.6  all  GLOBE WILD
        BAR2        1    all  BARS2
        BAR1        0.6  all  BARS1
    )");
    // Exactly three keys are needed, as four or more start BOTH instead. The two prizes weigh the
    // same and are the names of FreeSpins parts added below, so a renamed part has to be renamed
    // here too.
    add(PickBoard{.Name = "Chests",
                  .When = "any=3 SEVEN_W BAR_3_W BAR_2_W BAR_1_W",
                  .Picks = 1,
                  .Prizes = "DIAMOND:1 RUBY:1",
                  .AreDealt = true,
                  .In = "base",
                  .PicksAlone = true,
                  .Title = "OPEN ONE OF THE CHESTS",
                  .Cover = "chest",
                  .Inside = "diamond ruby",
                  .Rows = "2"});
    // Two parts are needed because the prizes depend on the spin being played. After DIAMOND the
    // next may be DIAMOND or RUBY, at even odds. After RUBY or BOTH it is BOTH or RUBY, so the
    // five times are kept.
    add(NextSpin{.When = "any=3 SEVEN_W BAR_3_W BAR_2_W BAR_1_W", .Prizes = "DIAMOND:1 RUBY:1", .In = "DIAMOND"});
    add(NextSpin{.Name = "NextFiveTimes",
                 .When = "any=3 SEVEN_W BAR_3_W BAR_2_W BAR_1_W",
                 .Prizes = "BOTH:1 RUBY:1",
                 .In = "RUBY BOTH"});
    // Without a When of its own, this spin and RUBY start by being named as a prize. BOTH also
    // starts by itself, from four keys on.
    add(FreeSpins{.Name = "DIAMOND", .Count = "1", .Reels = "wild", .Title = "WILD REEL SPINS"});
    add(FreeSpins{.Name = "RUBY", .Count = "1", .Times = 5, .Title = "5X SPINS"});
    add(FreeSpins{.Name = "BOTH",
                  .When = "any>=4 SEVEN_W BAR_3_W BAR_2_W BAR_1_W",
                  .Count = "1",
                  .Reels = "wild",
                  .Times = 5,
                  .Title = "5X WILD REEL SPINS"});
    // Covers the two spins that use the wild strips, and relies on the defaults of reel 2 and stop
    // 9.
    add(WildReel{.In = "DIAMOND BOTH"});
    add(Tips{.Says = "KEYS ON ANY THREE SYMBOLS OPEN A CHEST"});
    // There are no blanks here, so stops count the symbols directly and each reel shows a stop
    // with its two neighbours. Stops 5, 1 and 2 show one key each; 7 on the first reel shows two,
    // which makes four.
    presets("3 KEYS: 5 1 2 free_game, 4 KEYS: 7 1 2 free_game, WILD: 14 9 14 mega_win, SEVENS: 7 12 7 super_win");
    tell("WILD", "Stands for any symbol on a line.");
    tell("SEVEN_W BAR_3_W BAR_2_W BAR_1_W",
         "Three symbols with a key open a chest. A diamond in it wins a bonus spin with a wild middle reel, and a ruby "
         "one in which wins are paid 5 times. Four or more win a spin with both. Three in a bonus spin win the next.");
    returns(0.9316, 0x9efcb59fab5b0716);
}

namespace pyxa {
namespace {

// Has no members, since its being there is all the show needs to know.
struct NextSpinWon : Decision {};

class NextSpinRule : public Deciding<NextSpinWon> {
public:
    NextSpinRule(Rules& rules, const NextSpin& options)
        : Deciding(rules, options.Name),
          When(rules, options.When),
          _in(rules, options.In),
          _spins(rules, options.Prizes) {
        testersFix(_spins);
    }

    // Public because the show asks it again for the symbols to point out.
    const Trigger When;

    void join(Order& order) override {
        _in.connect();
        _spins.connect();
        order.at<&NextSpinRule::win>(Step::Features, *this);
    }

private:
    // The spin must be one of those in _in and must show the keys. The decision comes after both
    // tests, so the show stays quiet otherwise. A weighted draw then picks an entry of Prizes,
    // which is given under this part's name, so that the two NextSpin parts can be told apart.
    void win(Spin& spin) {
        if (!_in(spin) || !When.in(spin)) return;
        decide(spin);
        _spins.give(spin, _spins[_spins.draw()], Name);
    }

    During _in;
    Prizes _spins;
};

class NextSpinShow : public Show {
public:
    NextSpinShow(SlotGameController& game, const NextSpinRule& rule) : Show(game, rule), _rule(rule) {}

    Routine play(const Spin& spin) override {
        if (_rule.in(spin)) co_await game().showTrigger(_rule.When.in(spin), "bonus_trigger");
    }

private:
    const NextSpinRule& _rule;
};

Part* NextSpin::make(Rules& rules) const {
    return new Shown<NextSpinRule, NextSpinShow>(rules, *this);
}

struct ReelTurnedWild : Decision {};

class WildReelRule : public Deciding<ReelTurnedWild> {
public:
    WildReelRule(Rules& rules, const WildReel& options)
        : Deciding(rules, options.Name),
          Reel(static_cast<std::size_t>(options.Reel - 1)),
          _stop(options.Stop),
          _in(rules, options.In) {}

    const std::size_t Reel;

    void join(Order& order) override {
        _in.connect();
        order.at<&WildReelRule::hold>(Step::Strips, *this);
    }

private:
    // Fixes the reel at the one stop where it is all wild, and leaves a decision so that the show
    // turns it.
    void hold(Spin& spin) {
        if (!_in(spin)) return;
        decide(spin);
        _rules.hold(spin, Reel, _stop);
    }

    const int _stop;
    During _in;
};

class WildReelShow : public Show {
public:
    WildReelShow(SlotGameController& game, const WildReelRule& rule) : Show(game, rule), _rule(rule) {}

    Routine begin(const Spin& spin) override {
        SlotReelController& reel = *game().reels().ReelControllers[_rule.Reel];
        // The stop comes from the spin, not from the options, so the screen follows what was
        // really held. If the reel already rests there, as it can after another wild spin, turning
        // it would change nothing and is left out.
        const int stop = spin.Reels[_rule.Reel].stop();
        if (!_rule.in(spin) || reel.View->currentSymbol()->Stop == stop) co_return;
        AudioHandler turning = game().play("drum_spin");
        co_await game().reels().processReelSpin(reel, stop, game().reels().SpinProfiles[0], SpinDirection::DOWN);
        // The sound fades while the routine waits for the same quarter of a second, so the spin
        // goes on in silence.
        turning.fadeOut(0.25F, ActionType::Kill);
        co_await seconds(0.25);
    }

private:
    const WildReelRule& _rule;
};

Part* WildReel::make(Rules& rules) const {
    return new Shown<WildReelRule, WildReelShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
