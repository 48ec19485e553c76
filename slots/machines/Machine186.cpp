/*
 * Sets up a three-reel machine with one line and a separate reel beside it. Line prizes and
 * jackpots come from different strips: SideReel turns the strip called bank, whose symbols are the
 * tiers of Jackpots, so both must use the same names.
 */
#include "slots/engine/parts/Machine.h"

// One line of money over three drums. The bank's own reel beside them wins its jackpots, whatever the line does.
MACHINE(Machine186, "Threepenny Savings Bank") {
    look({.Main = "#164634",
          .Accent = "#ffe09a",
          .Buttons = "#b8862a",
          .InfoButton = "#a83a2c",
          .Paper = "#f4f0dc",
          .BackgroundMain = "#d8f0d0",
          .Symbols = "WILD key; GOLD goldbar; SAFE lock; SACK sack; SEVEN color=#c8342c; BAR3 color=#1f5a44; BAR2 "
                     "color=#1f5a44; BAR1 color=#1f5a44",
          .Music = "machine_music_classic",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD GOLD SEVEN SAFE SACK BAR3 BAR2 BAR1 BLANK MINI MINOR MAJOR GRAND MEGA");
    // The blank before the slash lies in front of each symbol that follows, which puts the symbols
    // at odd stops. The preset WILD, 3 5 7, hits the key of each strip that way.
    reels(R"(
          3 | BLANK:28? / BAR1:200 WILD:60 SACK:150 BAR2:170 GOLD:50 BAR1:190 SAFE:110 BAR3:140 SEVEN:70 SACK:140
              BAR2:170
          5 | BLANK:28? / BAR2:180 SACK:150 WILD:56 BAR1:200 SAFE:110 BAR3:140 GOLD:46 BAR2:170 SACK:140 SEVEN:64
              BAR1:190
          7 | BLANK:28? / BAR1:200 SAFE:100 BAR2:180 WILD:50 SACK:150 BAR3:150 SEVEN:60 BAR1:190 GOLD:40 SACK:130
              BAR2:170
    )");
    // Ten stops stand here twice, weighing 71,819 each time, so MEGA comes once in 71,819 turns. A
    // blank parts any two jackpots, also across the end of the strip. Weighted with the tier
    // values below, the mean is 17,100 / 71,819, about 0.24 a turn.
    reels("bank", R"(
          1 | MINI:550 BLANK:10000 GRAND:8 BLANK:11000 MINOR:200 BLANK:20000 MEGA:1 BLANK:20000 MAJOR:60 BLANK:10000
              MINI:550 BLANK:10000 GRAND:8 BLANK:11000 MINOR:200 BLANK:20000 MEGA:1 BLANK:20000 MAJOR:60 BLANK:10000
    )");
    lines(1, R"(
        WILD     1000 all  WILD
        GOLD     300  all  GOLD WILD
        SEVEN    150  all  SEVEN WILD
        SAFE     60   all  SAFE WILD
        SACK     20   all  SACK WILD
        BAR3     20   all  BAR3 WILD
        BAR2     10   all  BAR2 WILD
        BAR1     6    all  BAR1 WILD
        ANY BAR  1    all  BAR3 BAR2 BAR1 WILD
    )");
    add(Jackpots{.Tiers = "MINI 10, MINOR 25, MAJOR 50, GRAND 200 0.001, MEGA 2000 0.0005",
                 .Keys = "machine186_jackpot_*"});
    add(SideReel{.Reel = "bank"});
    add(Tips{.Says = "THE SMALL REEL PAYS THE JACKPOT IN ITS MIDDLE"});
    presets("WILD: 3 5 7 mega_win, JACKPOT MEGA: 0 0 0 SideReel=MEGA");
    tell("WILD", "The key opens everything: it stands for any symbol on the line.");
    tell("MEGA", "The bank's own reel pays the jackpot in its middle, at any bet, even if the line wins nothing.");
    returns(0.9300, 0xfa43bd0143d3c255);
}
