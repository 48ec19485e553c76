/*
 * Sets up three reels and one line, with a wild that can slip onto the line and a rare one that
 * multiplies by 100. The nudge settles what is on the line, and the pay table and the least pays
 * for wilds then work on that. The part after forOthers is a second setting, with other blanks and
 * a return figure of its own.
 */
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
    // Wilds have blanks on both sides, as the nudge needs a blank on the line. Each is thus
    // reached from three stops: on the first reel 120+120+120 for WILD, but 1+1+1 for WILD100X.
    reels(R"(
          3 | BLANK:140? BAR1:800 BLANK:120 WILD:120 BLANK:120 BAR2:680 BLANK:140? WHEEL:440 BLANK:140? BAR1:800
              BLANK:140? SEVEN:320 BLANK:140? BAR3:600 BLANK:1 WILD100X:1 BLANK:1 SACK:560 BLANK:140? BAR2:640
              BLANK:140? SACK:480
          3 | BLANK:140? BAR2:720 BLANK:120 WILD:104 BLANK:120 BAR1:800 BLANK:140? SEVEN:280 BLANK:140? BAR3:600
              BLANK:140? SACK:560 BLANK:140? BAR1:760 BLANK:1 WILD100X:1 BLANK:1 WHEEL:400 BLANK:140? BAR2:680
              BLANK:140? SACK:480
          3 | BLANK:140? BAR1:800 BLANK:120 WILD:88 BLANK:120 SACK:520 BLANK:140? BAR2:720 BLANK:140? WHEEL:360
              BLANK:140? BAR3:600 BLANK:140? BAR1:760 BLANK:1 WILD100X:1 BLANK:1 SEVEN:240 BLANK:140? BAR1:680
              BLANK:140? SACK:440
    )");
    lines(1, R"(
        WILDS    40  all  WILDS
        SEVEN    30  all  SEVEN WILDS
        WHEEL    15  all  WHEEL WILDS
        SACK     10  all  SACK WILDS
        BAR3     8   all  BAR3 WILDS
        BAR2     5   all  BAR2 WILDS
        BAR1     3   all  BAR1 WILDS
        ANY BAR  1   all  BAR3 BAR2 BAR1 WILDS
    )");
    // Two hundredfold wilds make 200, not 10,000.
    symbolsAddUp();
    // WILD WILD BAR1 makes 3 by the table and is raised to 5.
    add(CountedPays{.Name = "Wilds", .Symbols = "WILD:1 WILD100X:1", .Pays = "1:2 2:5", .AreLeast = true});
    add(Nudges{.Symbols = "WILD100X WILD"});
    add(Landings{.Name = "Stars", .When = "any>=1 WILD100X", .Sound = "gold_reel"});
    add(Landings{.When = "any>=1 WILD"});
    // Stops count from 0 and must follow any change to the strips. 100 is WILD100X BAR1 BAR1, 3
    // times 100.
    presets("NUDGE: 2 4 1, 100: 15 5 1 super_win, SEVEN: 11 7 17 big_win");
    tell("WILD",
         "Stands for any symbol on the line. One above or below a blank on the line is nudged onto it. One pays at "
         "least 2 times your bet, and two pay at least 5 times.");
    tell("WILD100X", "The same, and it multiplies wins of three symbols by 100. Several add up.");
    returns(0.9293, 0x547d51b7f9ae568d);

    forOthers(2);
    blanks(163);
    returns(0.8790, 0x30e7ac7731efd82a);
}
