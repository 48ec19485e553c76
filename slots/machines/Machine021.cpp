/*
 * Sets up a three-reel game with one line, two kinds of wilds and a nudge. Both wilds have weight
 * 0 on the strips, so they come to the line through the nudge, from a reel that rests on a blank
 * beside one.
 */
#include "slots/engine/parts/Machine.h"

// One line of the day's catch. The hook pulls two kinds of wilds onto the line, so they never rest beside it.
MACHINE(Machine021, "Fishmonger's Hook") {
    look({.Main = "#1a5a60",
          .Accent = "#e0fff4",
          .Buttons = "#e0702c",
          .InfoButton = "#2a6ab0",
          .Paper = "#eef4ec",
          .BackgroundMain = "#a8e4e0",
          .Symbols = "WILD2X hook2; WILD hook; LOBSTER lobster; FISH fish; SHELL shell; BAR3 color=#1a5a60; BAR2 "
                     "color=#1a5a60; BAR1 color=#1a5a60",
          .Music = "machine_music_sea",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD2X=2 WILD LOBSTER FISH SHELL BAR3 BAR2 BAR1 BLANK");
    group("WILDS", "WILD2X WILD");
    reels(R"(
          3 | BLANK:53? / BAR1:190 WILD:0 BAR2:160 LOBSTER:80 SHELL:130 WILD2X:0 BAR3:150 FISH:120 BAR2:160 BAR1:190
              SHELL:120
          3 | BLANK:53? / BAR2:170 WILD:0 BAR1:190 FISH:110 BAR3:150 WILD2X:0 SHELL:130 LOBSTER:70 BAR2:160 FISH:100
              BAR1:180
          3 | BLANK:53? / SHELL:120 WILD:0 BAR1:190 BAR2:170 FISH:100 WILD2X:0 BAR3:150 SHELL:110 LOBSTER:60 BAR1:180
              FISH:90
    )");
    lines(1, R"(
        WILDS    50   all  WILDS
        LOBSTER  25   all  LOBSTER WILDS
        FISH     10   all  FISH WILDS
        SHELL    6    all  SHELL WILDS
        BAR3     5    all  BAR3 WILDS
        BAR2     3    all  BAR2 WILDS
        BAR1     2    all  BAR1 WILDS
        ANY BAR  0.6  all  BAR3 BAR2 BAR1 WILDS
    )");
    // WILD2X carries the factor 2 and WILD none: LOBSTER with two golden hooks pays 25 x 2 x 2 =
    // 100, and ANY BAR with one pays 0.6 x 2 = 1.2.
    symbolsMultiply();
    add(Nudges{.Symbols = "WILD2X WILD"});
    // HOOKS names blanks on purpose: WILD is stop 3 of each strip, and 2 and 4 are the blanks
    // around it, so this preset tries the nudge as well.
    presets("HOOKS: 2 4 2 mega_win, LOBSTER: 7 15 17 super_win, FISH: 15 7 9 big_win");
    tell("WILD WILD2X",
         "Stand for any symbol on the line, and each golden hook doubles the win. A hook above or below a blank on the "
         "line is pulled onto it.");
    returns(0.9370, 0xff80e0555656e152);
}
