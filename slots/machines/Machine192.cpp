/*
 * Sets up a plain three-reel machine with one line, where the strips and the prize rows decide
 * everything.
 */
#include "slots/engine/parts/Machine.h"

// One line on the schoolyard wall. It wins often, and the big marble wins a lot.
MACHINE(Machine192, "Chalk & Marbles") {
    look({.Main = "#3a4a54",
          .Accent = "#e8f8ff",
          .Buttons = "#e0702c",
          .InfoButton = "#4a9a5a",
          .Paper = "#eef0ec",
          .BackgroundMain = "#a8d0f0",
          .Symbols = "MARBLE marble; SEVEN color=#c8402c; TOP top color=#2a7ab8; BALL ball color=#c8402c; CHALK chalk; "
                     "BAR3 color=#3a4a54; BAR2 color=#3a4a54; BAR1 color=#3a4a54",
          .Music = "machine_music_meadow",
          .Tunes = ">5"});
    oldTimer();
    symbols("MARBLE SEVEN TOP BALL CHALK BAR3 BAR2 BAR1 BLANK");
    // MARBLE, SEVEN, TOP and BALL get rarer from reel to reel, as with 80, 72 and 62 for the
    // marble, so the last reel is the hardest to match.
    reels(R"(
          3 | BLANK:46? / BAR1:260 MARBLE:80 BAR2:200 SEVEN:70 CHALK:200 TOP:90 BAR3:150 BALL:110 BAR2:200 BAR1:260
              CHALK:180
          3 | BLANK:46? / BAR3:150 TOP:81 CHALK:200 SEVEN:63 BAR2:200 MARBLE:72 BAR1:260 CHALK:180 BAR1:260 BAR2:200
              BALL:99
          3 | BLANK:46? / BALL:85 BAR2:200 BAR1:260 CHALK:180 BAR1:260 MARBLE:62 BAR2:200 SEVEN:54 CHALK:200 TOP:70
              BAR3:150
    )");
    // The last row catches a marble that completes nothing else: MARBLE TOP CHALK pays 1. With
    // BAR1 and BAR3 it fits ANY BAR for 4, and with two BAR1 their own row for 7.
    lines(1, R"(
        MARBLE   300  all    MARBLE
        SEVEN    140   all    SEVEN MARBLE
        TOP      90   all    TOP MARBLE
        BALL     40   all    BALL MARBLE
        BAR3     25   all    BAR3 MARBLE
        CHALK    18    all    CHALK MARBLE
        BAR2     12    all    BAR2 MARBLE
        BAR1     7    all    BAR1 MARBLE
        ANY BAR  4    all    BAR3 BAR2 BAR1 MARBLE
        MARBLES  1    any>=1 MARBLE
    )");
    presets("BALL: 15 11 1");
    tell("MARBLE", "On the line it stands for any symbol, and even a single one gives your bet back.");
    returns(0.9316, 0x0abb864048b0104b);
}
