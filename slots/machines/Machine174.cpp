/*
 * Describes a game of three reels and five lines with a board of picks. The middle strip has the
 * one WILD, which completes lines of sevens or of bars and also opens the board wherever it is in
 * view. A spin can therefore win on lines and on the board.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens and bars. The one wild, which only the middle reel has, opens a board of three picks.
MACHINE(Machine174, "Ribbon Row Sevens") {
    look({.Main = "#5a0c48",
          .Accent = "#ffd0e8",
          .Buttons = "#18a090",
          .InfoButton = "#7a4ad8",
          .BackgroundMain = "#ffb020",
          .Symbols = "SEVEN3 red7; SEVEN2 blue7; SEVEN1 violet7; BAR3 spool3; BAR2 spool2; BAR1 spool1",
          .Music = "machine_music_classic"});
    symbols("WILD SEVEN3 SEVEN2 SEVEN1 BAR3 BAR2 BAR1 BLANK");
    // WILD has a weight of 1 among the 117 of its strip. It is also in view from the stops beside
    // it, which weigh 1 each, so the board opens in 3 of 117 spins, or 1 in 39.
    reels(R"(
         13 | BLANK:2 BAR1:2 BLANK:1 SEVEN1:1 BLANK:3 SEVEN3:3 BLANK:3 SEVEN2:2 BLANK:2 BAR3:3 BLANK:3
            SEVEN2:6 BLANK:4 SEVEN3:3 BLANK:4 SEVEN1:7 BLANK:8 BAR2:17 BLANK:7 BAR1:2 BLANK:3 BAR3:10
         10 | BLANK:8 BAR2:15 BLANK:10 SEVEN1:5 BLANK:5 SEVEN3:4 BLANK:4 SEVEN2:4 BAR1:1 BLANK:1 WILD:1
            BLANK:1 BAR3:1 SEVEN2:7 BLANK:5 SEVEN1:5 BLANK:5 SEVEN1:5 BLANK:5 BAR1:8 BLANK:9 SEVEN3:8
          5 | BLANK:16 SEVEN2:5 BLANK:5 SEVEN1:1 BLANK:1 SEVEN3:1 BLANK:1 SEVEN2:1 BLANK:1 BAR1:5 BLANK:5
            BAR3:4 BLANK:5 BAR1:6 BLANK:3 SEVEN3:3 BLANK:3 BAR1:7 BLANK:7 SEVEN1:7 BLANK:16 BAR2:16
    )");
    // No row is for WILD alone, since two reels lack it. SEVEN3 WILD SEVEN1 pays 3 as ANYSEVEN,
    // while SEVEN3 WILD BAR1 fits no row.
    lines(5, R"(
        SEVEN3    30  all  WILD SEVEN3
        SEVEN2    20  all  WILD SEVEN2
        SEVEN1    15  all  WILD SEVEN1
        BAR3      10  all  WILD BAR3
        BAR2      6   all  WILD BAR2
        BAR1      2   all  WILD BAR1
        ANYSEVEN  3   all  WILD SEVEN3 SEVEN2 SEVEN1
        ANYBAR    1   all  WILD BAR3 BAR2 BAR1
    )");
    // The weights add up to 1000, so 25 comes in 1% of draws, and a single draw is worth 5.35 on
    // average.
    add(PickBoard{.When = "any=1 WILD",
                  .Picks = 3,
                  .Prizes = "25:10 20:20 15:50 10:70 8:100 5:120 4:170 3:250 2:210",
                  .Title = "UNWRAP THREE GIFTS"});
    presets(R"(
        WILD: 10 10 10, SEVEN3: 5 5 5, SEVEN2: 7 7 7, SEVEN1: 3 3 3, BAR3: 9 12 11, BAR2: 17 1 21, BAR1: 1 8 9
        ANYSEVEN: 3 7 5, ANYBAR: 1 1 11
    )");
    tell("WILD", "Stands for any symbol on a line. In full view it also lets you unwrap three gifts.");
    returns(0.9329, 0xa612a813f7cf6dc4);
}
