/*
 * Starts from Machine186, keeps its jackpots under other keys, and brings its own symbols, strips
 * and pays for the single line.
 */
#include "slots/engine/parts/Machine.h"

// One line of rare coins. The side reel finds jackpots among them, whatever the line does.
MACHINE(Machine067, "Coin Collector's Cabinet") {
    LIKE(Machine186);
    look({.Main = "#3a2212",
          .Accent = "#f0d8a8",
          .Buttons = "#7a2a34",
          .InfoButton = "#2a6a54",
          .Paper = "#f2ead6",
          .BackgroundMain = "#e8c8b8",
          .Symbols = "WILD lens; RARE rare; SILVER silver; ALBUM album; CLOVER clover; BAR3 color=#7a2a34; BAR2 "
                     "color=#7a2a34; BAR1 color=#7a2a34",
          .Music = "machine_music_classic",
          .Tunes = "5 25"});
    symbols("WILD RARE SILVER ALBUM CLOVER BAR3 BAR2 BAR1 BLANK");
    // Each symbol gets a blank of weight 50 before it. The lens has 50 of 2050, 44 of 2048 and 38
    // of 1974, so three of them come about once in 99,000 spins.
    reels(R"(
          19 | BLANK:50? / BAR2:170 ALBUM:120 BAR1:200 RARE:60 BAR3:140 SILVER:90 BAR2:170 CLOVER:150 BAR1:200 WILD:50 CLOVER:150
          5 | BLANK:50? / SILVER:80 BAR3:150 WILD:44 BAR1:210 ALBUM:110 BAR2:180 RARE:54 CLOVER:140 BAR2:180 CLOVER:140 BAR1:210
          9 | BLANK:50? / BAR2:170 RARE:46 BAR3:130 BAR1:190 WILD:38 BAR2:170 SILVER:70 BAR1:190 CLOVER:130 BAR1:190 ALBUM:100
    )");
    // A line can fit several rows, and the highest counts: BAR1 WILD BAR1 is BAR1 with 12, not ANY
    // BAR with 1.
    lines(1, R"(
        WILD     2000  all  WILD
        RARE     500   all  RARE WILD
        SILVER   150   all  SILVER WILD
        ALBUM    60    all  ALBUM WILD
        BAR3     50    all  BAR3 WILD
        CLOVER   30    all  CLOVER WILD
        BAR2     25    all  BAR2 WILD
        BAR1     12    all  BAR1 WILD
        ANY BAR  1     all  BAR3 BAR2 BAR1 WILD
    )");
    // Changes a copy, which takes effect through add(); apart from its keys the part stays as
    // inherited.
    auto jackpots = added<Jackpots>();
    jackpots.Keys = "machine067-jackpot-*";
    add(jackpots);
    // Stop 0 is a blank on each reel, so the second preset shows the jackpot without a line win.
    presets("WILD: 19 5 9 mega_win, JACKPOT MEGA: 0 0 0 SideReel=MEGA");
    tell("WILD", "The magnifier stands for any symbol on the line.");
    tell("MEGA", "The reel at the left pays the jackpot in its middle, at any bet, even if the line wins nothing.");
    returns(0.9300, 0x2c8ea552649008e7);
}
