/*
 * Sets up a line game in which the compass moves the reels before the line is judged. Because of
 * that, the blanks beside it work in its favour, and the pays for one and two compasses allow for
 * how often it comes.
 */
#include "slots/engine/parts/Machine.h"

// One line of ship's goods. The compass draws the reels towards itself: whoever stops near it is nudged.
MACHINE(Machine068, "Lodestar Chandlery") {
    look({.Main = "#0e2c4a",
          .Accent = "#ffe2a0",
          .Buttons = "#b03a2a",
          .InfoButton = "#1f7a80",
          .Paper = "#eee6cc",
          .BackgroundMain = "#9ad0e0",
          .Symbols =
              "ANCHOR color=#27466e; SEVEN color=#b03024; BELL color=#b8801c; BAR3 color=#1f4a5c; BAR2 color=#1f4a5c; "
              "BAR1 color=#1f4a5c",
          .Music = "machine_music_sea",
          .Tunes = "5 10"});
    oldTimer();
    symbols("COMPASS ANCHOR SEVEN BELL BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:106? / BAR1:200 COMPASS:30 BAR2:160 ANCHOR:90 BAR1:220 SEVEN:90 BAR3:150 BELL:120 BAR2:160
              BAR1:200 BELL:110
          3 | BLANK:106? / BAR2:180 COMPASS:26 BAR1:240 SEVEN:70 BAR3:160 BELL:130 BAR1:200 ANCHOR:80 BAR2:170
              BAR3:120 BAR1:180
          3 | BLANK:106? / BAR1:240 COMPASS:20 BAR3:170 BELL:100 BAR2:200 ANCHOR:60 BAR1:220 BAR2:180 SEVEN:50
              BAR1:160 BELL:100
    )");
    // The highest fitting row counts: two compasses with a BAR1 fit BAR1 for 4 as well, but pay 5.
    lines(1, R"(
        COMPASS    300  all    COMPASS
        SEVEN      75   all    SEVEN COMPASS
        ANCHOR     50   all    ANCHOR COMPASS
        BELL       25   all    BELL COMPASS
        BAR3       15   all    BAR3 COMPASS
        BAR2       8    all    BAR2 COMPASS
        2 COMPASS  5    any=2  COMPASS
        BAR1       4    all    BAR1 COMPASS
        ANY BAR    2    all    BAR3 BAR2 BAR1 COMPASS
        1 COMPASS  1    any=1  COMPASS
    )");
    // A reel that stops up to three stops away moves one step. The compass is stop 3 on each
    // strip, so the blanks at 2 and 4 become compasses: on the first reel 30 + 106 + 106 = 242 of
    // 2696.
    add(Nudges{.Symbols = "COMPASS", .Reach = 3});
    add(Tips{.Says = "THE COMPASS MOVES THE REELS BEFORE THE LINE PAYS"});
    // NUDGE shows the full reach: 6 moves to 5 and 0 to 1, both BAR2, and the compass at 3
    // completes the line.
    presets("COMPASS: 2 4 2 mega_win, NUDGE: 6 0 3, SEVEN: 11 7 17 super_win, BELL: 15 11 7 big_win");
    tell("COMPASS",
         "Stands for any symbol on the line. It draws reels that stop near it one step closer before the line pays, "
         "and even a single one on the line gives your bet back.");
    returns(0.9302, 0x606318ed66c62434);

    // More blanks raise the return here, since those beside the compass are drawn onto it.
    forOthers(1);
    blanks(183);
    returns(1.1992, 0xc83c3ec39d160da7);
}
