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
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD100X=100 WILD SEVEN WHEEL SACK BAR3 BAR2 BAR1 BLANK");
    group("WILDS", "WILD100X WILD");
    reels(R"(
          3 | BLANK:127? BAR1:200 BLANK:30 WILD:30 BLANK:30 BAR2:170 BLANK:127? WHEEL:110 BLANK:127? BAR1:200
              BLANK:127? SEVEN:80 BLANK:127? BAR3:150 BLANK:1 WILD100X:1 BLANK:1 SACK:140 BLANK:127? BAR2:160
              BLANK:127? SACK:120
          3 | BLANK:127? BAR2:180 BLANK:30 WILD:26 BLANK:30 BAR1:200 BLANK:127? SEVEN:70 BLANK:127? BAR3:150
              BLANK:127? SACK:140 BLANK:127? BAR1:190 BLANK:1 WILD100X:1 BLANK:1 WHEEL:100 BLANK:127? BAR2:170
              BLANK:127? SACK:120
          3 | BLANK:127? BAR1:200 BLANK:30 WILD:22 BLANK:30 SACK:130 BLANK:127? BAR2:180 BLANK:127? WHEEL:90
              BLANK:127? BAR3:150 BLANK:127? BAR1:190 BLANK:1 WILD100X:1 BLANK:1 SEVEN:60 BLANK:127? BAR1:170
              BLANK:127? SACK:110
    )");
    lines(1, R"(
        WILDS    100!  all    WILDS
        SEVEN    30    all    SEVEN WILDS
        WHEEL    15    all    WHEEL WILDS
        SACK     10    all    SACK WILDS
        BAR3     8     all    BAR3 WILDS
        BAR2     5     all    BAR2 WILDS
        BAR1     3     all    BAR1 WILDS
        ANY BAR  1     all    BAR3 BAR2 BAR1 WILDS
    )");
    symbolsMultiply();
    add(CountedPays{.Name = "Wilds", .Symbols = "WILD:1 WILD100X:1", .Pays = "1:2 2:5", .AreLeast = true});
    add(Nudges{.Symbols = "WILD100X WILD"});
    add(Landings{.Name = "Stars", .When = "any>=1 WILD100X", .Sound = "gold_reel"});
    add(Landings{.When = "any>=1 WILD"});
    presets("NUDGE: 2 4 1, 100: 15 5 1 super_win, SEVEN: 11 7 17 big_win");
    tell("WILD",
         "Stands for any symbol on the line. One that stops beside the line is nudged onto it. One pays at least 2 times "
         "your bet, and two pay at least 5 times.");
    tell("WILD100X", "The same, and it multiplies the win by 100.");
    returns(0.9296, 0xdc8b46f52fec717d);

    forOthers(2);
    reels(R"(
          3 | BLANK:134? BAR1:200 BLANK:30 WILD:30 BLANK:30 BAR2:170 BLANK:134? WHEEL:110 BLANK:134? BAR1:200
              BLANK:134? SEVEN:80 BLANK:134? BAR3:150 BLANK:1 WILD100X:1 BLANK:1 SACK:140 BLANK:134? BAR2:160
              BLANK:134? SACK:120
          3 | BLANK:134? BAR2:180 BLANK:30 WILD:26 BLANK:30 BAR1:200 BLANK:134? SEVEN:70 BLANK:134? BAR3:150
              BLANK:134? SACK:140 BLANK:134? BAR1:190 BLANK:1 WILD100X:1 BLANK:1 WHEEL:100 BLANK:134? BAR2:170
              BLANK:134? SACK:120
          3 | BLANK:134? BAR1:200 BLANK:30 WILD:22 BLANK:30 SACK:130 BLANK:134? BAR2:180 BLANK:134? WHEEL:90
              BLANK:134? BAR3:150 BLANK:134? BAR1:190 BLANK:1 WILD100X:1 BLANK:1 SEVEN:60 BLANK:134? BAR1:170
              BLANK:134? SACK:110
    )");
    returns(0.8819, 0xe63684650b3ccfa4);
}
