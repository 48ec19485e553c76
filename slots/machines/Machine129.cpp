/*
 * Describes a slot machine with one line and two sets of reels, one for the base game and one
 * called "free" for the free spins. Three BONUS lead from the first set to the second, where the
 * prizes drawn for the reels are paid and raised. Symbol names tie reels, pay rows, features and
 * texts together.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens and bars. Three BONUS win free spins, for which each reel draws a prize: a further BONUS pays it,
// an SBONUS pays it and doubles those of all reels.
MACHINE(Machine129, "Kitewind Prizes") {
    look({.Main = "#0c4a8a",
          .Accent = "#fff0a0",
          .Buttons = "#f05a28",
          .InfoButton = "#1c9a6a",
          .BackgroundMain = "#fff0c0",
          .FreeGameMain = "#ffb0a0",
          .Symbols = "* ink=#0c2454; H7 seven; SBONUS scatter",
          .Music = "machine_music_carnival",
          .FeaturesTurnQuietly = true});
    symbols("BLANK H7 BAR1 BAR2 BAR3 WILD BONUS* SBONUS*");
    reels(R"(
          5 | BLANK:10 H7:15 BLANK:5 BAR2:12 BLANK:10 WILD:20 BLANK:10 BAR1:15 BLANK:4 BAR3:5 BLANK:4
              BAR1:15 BLANK:8 H7:15 BLANK:8 BAR2:12 BLANK:20 BONUS:20 BLANK:20 BAR3:5 BLANK:10 WILD:20
         11 | BLANK:5 BAR1:18 BLANK:11 BONUS:11 BLANK:11 BAR3:7 BLANK:10 WILD:35 BLANK:10 H7:15 BLANK:7
              BONUS:7 BLANK:7 BAR2:12 BLANK:4 BAR3:8 BLANK:8 H7:15 BLANK:8 BAR1:18 BLANK:4 BAR2:12
          3 | BLANK:8 BAR2:20 BLANK:10 WILD:12 BLANK:10 BAR1:25 BLANK:5 BAR3:20 BLANK:8 H7:10 BLANK:10
              WILD:25 BLANK:5 BAR3:20 BLANK:20 BONUS:20 BLANK:20 BAR1:25 BLANK:10 WILD:12 BLANK:10 H7:10
    )");
    // SBONUS stands on the middle reel of this set only, at the stop where the base reel has its
    // second BONUS. On the first reel BONUS weighs 4 here and not 20.
    reels("free", R"(
          0 | BLANK:10 H7:15 BLANK:6 BAR2:12 BLANK:10 WILD:15 BLANK:10 BAR1:15 BLANK:6 BAR3:5 BLANK:6
              BAR1:15 BLANK:8 H7:15 BLANK:8 BAR2:12 BLANK:4 BONUS:4 BLANK:4 BAR3:6 BLANK:10 WILD:15
          0 | BLANK:6 BAR1:18 BLANK:2 BONUS:2 BLANK:2 BAR3:7 BLANK:10 WILD:25 BLANK:10 H7:15 BLANK:3
              SBONUS:4 BLANK:3 BAR2:12 BLANK:4 BAR3:8 BLANK:8 H7:15 BLANK:8 BAR1:18 BLANK:6 BAR2:12
          0 | BLANK:8 BAR2:20 BLANK:10 WILD:12 BLANK:10 BAR1:15 BLANK:6 BAR3:20 BLANK:8 H7:10 BLANK:10
              WILD:25 BLANK:6 BAR3:10 BLANK:5 BONUS:5 BLANK:5 BAR1:15 BLANK:10 WILD:12 BLANK:10 H7:10
    )");
    lines(1, R"(
        H7       25  all  H7 WILD
        BAR3     6   all  BAR3 WILD
        BAR2     4   all  BAR2 WILD
        BAR1     2   all  BAR1 WILD
        BAR_ANY  1   all  BAR1 BAR2 BAR3 WILD
    )");
    // No count is given, so the part's own default holds. The tip and the text for BONUS speak of
    // 10 and must agree with it.
    add(FreeSpins{.When = "any=3 BONUS", .More = "none", .Reels = "free"});
    // Prizes are listed as value:weight. The weights add up to 314, so 5 comes in 110 of 314 draws
    // and 250 in one. If the reels hold 5, 10 and 20, an SBONUS on the second pays 10 and leaves
    // 10, 20 and 40.
    add(ReelPrizes{
        .Drawn = "5:110 10:110 15:50 20:25 25:12 50:5 100:1 250:1", .RaisesNone = "BONUS", .RaisesAll = "SBONUS"});
    add(WelcomeSpins{.Stops = "7: 17 3 15"});
    add(Tips{.Says = "THREE BONUS SYMBOLS IN FULL VIEW WIN 10 FREE SPINS"});
    add(Greeting{.Symbols = "H7 BAR1 BAR2 BAR3 WILD BONUS"});
    presets(R"(
        H7: 1 9 9, BAR1: 7 1 5, BAR2: 3 13 1, BAR3: 9 5 7, ANY_BAR: 7 13 7, WILD: 5 7 3, BONUS: 17 3 15
        S_BONUS_FG: 17 11 15
    )");
    // The same stops as above, but stop 11 of the middle reel is an SBONUS here and a BONUS in the
    // base reels.
    presets("free", R"(
        H7: 1 9 9, BAR1: 7 1 5, BAR2: 3 13 1, BAR3: 9 5 7, ANY_BAR: 7 13 7, WILD: 5 7 3, BONUS: 17 3 15
        S_BONUS_FG: 17 11 15
    )");
    tell("WILD", "Stands for any seven or bar on the line.");
    tell("BONUS",
         "Three of them in full view win 10 free spins. For these each reel draws a prize of 5 to 250 times your bet, "
         "which every further one on that reel pays.");
    tell("SBONUS", "Pays the prize of its reel, too, then doubles the prizes of all reels.");
    returns(0.9362, 0xf70f193e9df24d59);
}
