/*
 * Describes a machine with one line and one wild, and then two variants of it. The variants keep
 * strips and pays and change just the weight of the blanks, each followed by its own return. More
 * blanks mean fewer wins, so that one number moves the return.
 */
#include "slots/engine/parts/Machine.h"

// One line of tomorrow's news. The extra edition stands for any headline.
MACHINE(Machine085, "Paperboy Extra") {
    look({.Main = "#2a2c30",
          .Accent = "#fff4d0",
          .Buttons = "#c8342c",
          .InfoButton = "#2a6a8a",
          .Paper = "#f2eee0",
          .BackgroundMain = "#b8c8d8",
          .Symbols = "EXTRA extra; SEVEN color=#c8342c; CAP cap; BELL color=#c8861c; PAPER paper; BAR3 color=#2a2c30; "
                     "BAR2 color=#2a2c30; BAR1 color=#2a2c30",
          .Music = "machine_music_saloon",
          .Tunes = "4 10 25"});
    oldTimer();
    symbols("EXTRA SEVEN CAP BELL PAPER BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:25? / BAR1:233+ EXTRA:50 BAR2:160 CAP:100 PAPER:150 SEVEN:70 BAR3:140 BELL:110 BAR2:160 BAR1:233+
              PAPER:130
          3 | BLANK:25? / BAR3:140 SEVEN:63 PAPER:150 CAP:90 BAR2:160 EXTRA:45 BAR1:233+ PAPER:130 BAR1:233+ BAR2:160
              BELL:99
          3 | BLANK:25? / BELL:85 BAR2:160 BAR1:233+ PAPER:130 BAR1:233+ EXTRA:39 BAR2:160 CAP:78 PAPER:150 SEVEN:54
              BAR3:140
    )");
    // EXTRA EXTRA BAR1 fits BAR1 at 6.2 and ANY BAR at 3.1. Bars are the only symbols that may be
    // mixed: EXTRA PAPER CAP fits no row.
    lines(1, R"(
        EXTRA    1000  all  EXTRA
        SEVEN    120   all  SEVEN EXTRA
        CAP      70    all  CAP EXTRA
        BELL     50    all  BELL EXTRA
        PAPER    25    all  PAPER EXTRA
        BAR3     25    all  BAR3 EXTRA
        BAR2     12    all  BAR2 EXTRA
        BAR1     6.2   all  BAR1 EXTRA
        ANY BAR  3.1   all  BAR3 BAR2 BAR1 EXTRA
    )");
    presets("BELL: 15 21 1, SEVEN: 11 3 19");
    tell("EXTRA", "Stands for any symbol on the line. Three extra editions win 1,000 times your bet.");
    returns(0.9274, 0xc031ad889d810c12);

    // Blanks of 12 in place of 25 lift the return from 0.9274 to 1.1932.
    forOthers(1);
    blanks(12);
    returns(1.1932, 0x86228fb131727669);

    // Sets its own weight, 28, which is above the 25 of the strips, and so the return falls to
    // 0.8775.
    forOthers(2);
    blanks(28);
    returns(0.8775, 0x5fb294f58e665cee);
}
