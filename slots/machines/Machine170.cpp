/*
 * Turns the game of Machine042 into one of nine reels with a box each, by taking its parts over
 * and then dropping, changing or adding some. The one new part is EarlyRiches: its options stand
 * above the machine, which needs them complete, and its rule below. When respins run while free
 * spins are still waiting, the rule gives newly laid eggs a value from RichCoins. It relies on the
 * names Respins, FreeSpins and RichCoins, so a change of these in the game taken over must be made
 * here too.
 */
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/parts/ValuedCoinsRule.h"

namespace pyxa {
namespace {

// Eggs that are laid while free spins wait already have the value of those.
struct EarlyRiches {
    // The rule is known to the other parts by this name, and its table is recorded under it.
    std::string_view Name = "EarlyRiches";

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// The game of Machine042 on nine old drums, in boxes where birds nest: eggs are held, and those that are laid in free
// spins stay until the end.
MACHINE(Machine170, "Nine Nesting Boxes") {
    // Stands ahead of the calls to without and added, which work on parts that this line brings
    // in.
    LIKE(Machine042);
    look({.Main = "#5a7a2a",
          .Accent = "#fff0a8",
          .Buttons = "#c86a2a",
          .InfoButton = "#2a8aa8",
          .Paper = "#f4f2de",
          .BackgroundMain = "#c8f0c0",
          .FreeGameMain = "#ffe08a",
          .Symbols = "COIN egg; SCAT nestbox; WILD feather; H1 robin; H2 bluetit; H3 woodpecker; L1 worm; L2 seeds; L3 "
                     "leaf; L4 twig",
          .Music = "machine_music_meadow",
          .FreeGameMusic = "free_spins_music",
          .Tunes = "5 15"});
    oldTimer();
    without("WelcomeSpins");
    without("Greeting");
    add(EarlyRiches{});
    // A line such as "= 3" takes over the strip of reel 3. SCAT is on the first strip alone, which
    // reels 1, 5 and 9 have, so three SCAT need all of these at once.
    reels(R"(
         11 | L3:40 H3:30 L4:64 COIN:7 L2:40 H1:14 L4:56 COIN:7 WILD:9? L1:36 H2:22 SCAT:62 L2:30 COIN:7
          3 | L4:64 L2:38 H2:22 L1:40 COIN:6 L3:44 WILD:9? L4:56 COIN:6 H3:34 L2:28 H1:12 COIN:6
          8 | L2:36 L4:64 COIN:6 H3:32 L1:34 L3:46 COIN:6 WILD:7? L4:56 H1:13 L3:28 H2:20 COIN:6
          5 | = 3
         10 | = 1
          0 | = 3
          1 | = 2
          4 | = 3
          9 | = 1
    )");
    // Neither of the two strips has SCAT, so no free spin can show the three that would win more.
    reels("free", R"(
          2 | L3:40 H3:34 L4:50 COIN:10 L2:40 H1:18 L4:40 COIN:10 WILD:24 L1:36 H2:26 L2:30 COIN:10
          5 | L4:50 L2:38 H2:26 L1:40 COIN:6 L3:44 WILD:20 L4:40 COIN:6 H3:34 L2:28 H1:16 COIN:6
          7 | = free 1
          0 | = free 2
          3 | = free 1
         10 | = free 2
          1 | = free 1
          9 | = free 2
          8 | = free 1
    )");
    lines(9, R"(
        WILD  40   all  WILD
        H1    15   all  H1 WILD
        H2    10   all  H2 WILD
        H3    5    all  H3 WILD
        L1    3    all  L1 WILD
        L2    2    all  L2 WILD
        L3    1    all  L3 WILD
        L4    0.6  all  L4 WILD
    )");
    // The 1000 must agree with the text for COIN. The respins leave the jackpot to this sign, so
    // it would go untold without it.
    add(BetSign{.Says = "Jackpot for All Nine: {0}", .Bets = 1000});
    for (std::string_view name : {"Respins", "LateRespins"}) {
        // auto makes a copy, so the changes count only once add has handed it back. Both kinds of
        // respins get the same ones.
        auto respins = added<HoldAndRespin>(name);
        respins.PaysColumns = true;
        respins.LastIsAwaited = false;
        respins.Music = "respins_music";
        respins.TellsPrize = false;  // the sign does
        add(respins);
    }
    add(Tips{.Says = "THREE EGGS START RESPINS, AND THEN THEY PAY",
             .InFeatures = "FreeSpins: EGGS STAY, AND THREE OR MORE PAY"});
    // On reels 1, 5 and 9 stop 11 is SCAT, which wins the free spins. FULL HOUSE has an egg at
    // each of its nine stops.
    presets(
        "BONUS_GAME: 11 5 1 0 11 4 9 0 11 free_game, CASH_CHIP: 3 5 2 0 2 2 9 0 0 mini_game, FULL HOUSE: 3 4 2 2 3 2 "
        "4 2 3, H1: 5 11 9 0 2 5 9 0 0 super_win");
    tell("WILD", "Stands for any symbol on a line but eggs and nesting boxes.");
    tell("COIN",
         "Three eggs or more are held, and the other boxes spin again: three times, and three times anew after each "
         "egg that joins them. Then all pay what is written on them, and nine pay 1,000 bets more.");
    tell("SCAT",
         "Three win 6 free spins, but nothing in respins. Eggs that are laid in free spins stay, and three of them "
         "bring respins at the end.");
    returns(0.9238, 0x1b1268bb2aa3da36);
}

namespace pyxa {
namespace {

// Revalues eggs in a single case: Respins is the running mode and FreeSpins is among the modes as
// well. LateRespins is another part, so its eggs are left as they are.
class EarlyRichesRule : public Part {
public:
    EarlyRichesRule(Rules& rules, const EarlyRiches& options) : Part(rules, options.Name) {
        rules.Tables.record(options.Name);
    }

    // Looks the parts up by name and enters value() at the step for values. The pointers are null
    // until then, so value() must not run earlier.
    void join(Order& order) override {
        _respins = &_rules.part("Respins");
        _spins = &_rules.part("FreeSpins");
        _coins = &_rules.part<ValuedCoinsRule>("RichCoins");
        order.at<&EarlyRichesRule::value>(Step::Values, *this);
    }

private:
    void value(Spin& spin) {
        // The last mode is the one that runs, which is why back() is compared with Respins while
        // FreeSpins may be anywhere in the list. Modes must not be empty here.
        const bool areAwaited = std::ranges::find(spin.Modes, _spins->Number, &RunningMode::Part) != spin.Modes.end();
        if (spin.Modes.back().Part != _respins->Number || !areAwaited) return;
        for (SpunReel& reel : spin.Reels) {
            // Held eggs are skipped and keep the value they landed with; without this check they
            // would get a new one in each respin. Index 0 is the one box of the reel.
            if (!reel.IsHeld && reel.shows(_coins->Coin)) reel.replace(0, _coins->next(0));
        }
    }

    // The three pointers refer to parts that belong to the rules; this class does not delete them.
    const Part* _respins = nullptr;
    const Part* _spins = nullptr;
    ValuedCoinsRule* _coins = nullptr;
};

Part* EarlyRiches::make(Rules& rules) const {
    return new EarlyRichesRule(rules, *this);
}

}  // namespace
}  // namespace pyxa
