#include "slots/engine/parts/Machine.h"

// One line of carts. Wilds beside the line are let through to it, and one of them multiplies by a hundred.
MACHINE(Machine201, "Century Tollhouse") {
    look({.Main = "#4a5a3c",
          .Accent = "#ffe0b0",
          .Buttons = "#a8482a",
          .InfoButton = "#3a6a8a",
          .Paper = "#f0e8d0",
          .BackgroundMain = "#ffd8a0",
          .Symbols = "WILD100X wild100; WILD wild color=#4a6a3c; SEVEN color=#a8342a; WHEEL cartwheel; SACK sack; BAR3 "
                     "color=#4a3a2c; BAR2 color=#4a3a2c; BAR1 color=#4a3a2c",
          .Music = "machine_music_meadow",
          .Tunes = "5 15",
          .DancesAwaited = 0});
    oldTimer();
    symbols("WILD100X=100 WILD SEVEN WHEEL SACK BAR3 BAR2 BAR1 BLANK");
    group("WILDS", "WILD100X WILD");
    reels(R"(
          3 | BLANK:107? BAR1:200 BLANK:30 WILD:30 BLANK:30 BAR2:170 BLANK:107? WHEEL:110 BLANK:107? BAR1:200
              BLANK:107? SEVEN:80 BLANK:107? BAR3:150 BLANK:1 WILD100X:1 BLANK:1 SACK:140 BLANK:107? BAR2:160
              BLANK:107? SACK:120
          3 | BLANK:107? BAR2:180 BLANK:30 WILD:26 BLANK:30 BAR1:200 BLANK:107? SEVEN:70 BLANK:107? BAR3:150
              BLANK:107? SACK:140 BLANK:107? BAR1:190 BLANK:1 WILD100X:1 BLANK:1 WHEEL:100 BLANK:107? BAR2:170
              BLANK:107? SACK:120
          3 | BLANK:107? BAR1:200 BLANK:30 WILD:22 BLANK:30 SACK:130 BLANK:107? BAR2:180 BLANK:107? WHEEL:90
              BLANK:107? BAR3:150 BLANK:107? BAR1:190 BLANK:1 WILD100X:1 BLANK:1 SEVEN:60 BLANK:107? BAR1:170
              BLANK:107? SACK:110
    )");
    lines(1, R"(
        WILDS    100!  all    WILDS
        SEVEN    30    all    SEVEN WILDS
        WHEEL    15    all    WHEEL WILDS
        SACK     10    all    SACK WILDS
        BAR3     8     all    BAR3 WILDS
        2 WILDS  5!    any=2  WILDS
        BAR2     5     all    BAR2 WILDS
        BAR1     3     all    BAR1 WILDS
        1 WILD   2!    any=1  WILDS
        ANY BAR  1     all    BAR3 BAR2 BAR1 WILDS
    )");
    symbolsMultiply();
    add(Nudges{.Symbols = "WILD100X WILD"});
    add(Landings{.Name = "Stars", .When = "any>=1 WILD100X", .Sound = "gold_reel"});
    add(Landings{.When = "any>=1 WILD"});
    presets("NUDGE: 2 4 1, 100: 15 5 1 super_win, SEVEN: 11 7 17 big_win");
    tell("WILD",
         "Stands for any symbol on the line. One that stops beside the line is nudged onto it, and pays even alone.");
    tell("WILD100X", "The same, and it multiplies the win by 100.");
    returns(0.9278, 0xbbdb9851ecf1284d);

    forOthers(2);
    reels(R"(
          3 | BLANK:114? BAR1:200 BLANK:30 WILD:30 BLANK:30 BAR2:170 BLANK:114? WHEEL:110 BLANK:114? BAR1:200
              BLANK:114? SEVEN:80 BLANK:114? BAR3:150 BLANK:1 WILD100X:1 BLANK:1 SACK:140 BLANK:114? BAR2:160
              BLANK:114? SACK:120
          3 | BLANK:114? BAR2:180 BLANK:30 WILD:26 BLANK:30 BAR1:200 BLANK:114? SEVEN:70 BLANK:114? BAR3:150
              BLANK:114? SACK:140 BLANK:114? BAR1:190 BLANK:1 WILD100X:1 BLANK:1 WHEEL:100 BLANK:114? BAR2:170
              BLANK:114? SACK:120
          3 | BLANK:114? BAR1:200 BLANK:30 WILD:22 BLANK:30 SACK:130 BLANK:114? BAR2:180 BLANK:114? WHEEL:90
              BLANK:114? BAR3:150 BLANK:114? BAR1:190 BLANK:1 WILD100X:1 BLANK:1 SEVEN:60 BLANK:114? BAR1:170
              BLANK:114? SACK:110
    )");
    returns(0.8779, 0xd89416578fcc5edf);
}
