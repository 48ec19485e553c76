/*
 * Sets up a one-line machine where three wilds of different worth share the group name WIRES. A
 * wild completes a line and also brings a factor for its win, so what it's worth depends on the
 * symbols it lands with.
 */
#include "slots/engine/parts/Machine.h"

// One line of dots and dashes. Three kinds of lightning on the wires multiply by 5, 10 and 25.
MACHINE(Machine060, "Telegraph Twentyfive") {
    look({.Main = "#2a5a54",
          .Accent = "#ffd8a8",
          .Buttons = "#b0582a",
          .InfoButton = "#5a4a8a",
          .Paper = "#eef0e4",
          .BackgroundMain = "#e8c898",
          .Symbols =
              "WILD_25 wire25; WILD_10 wire10; WILD_5 wire5; SEVEN color=#b0402a; POST telepole; BELL color=#c8861c; "
              "LETTER paper color=#2a5a54; BAR3 color=#2a5a54; BAR2 color=#2a5a54; BAR1 color=#2a5a54",
          .Music = "machine_music_clockwork",
          .Tunes = "5 10"});
    oldTimer();
    symbols("WILD_25=25 WILD_10=10 WILD_5=5 SEVEN POST BELL LETTER BAR3 BAR2 BAR1 BLANK");
    group("WIRES", "WILD_25 WILD_10 WILD_5");
    // Worth and weight run against each other: on reel one WILD_5 has 16, WILD_10 has 6 and
    // WILD_25 only 2.
    reels(R"(
          3 | BLANK:26? / BAR1:261+ WILD_5:16 BAR2:160 POST:90 LETTER:150 WILD_25:2 BAR3:140 BELL:120 SEVEN:70
              BAR1:261+ WILD_10:6
          3 | BLANK:26? / BAR2:170 WILD_10:5 BAR1:264+ SEVEN:60 BAR3:140 WILD_5:14 LETTER:140 POST:80 WILD_25:2
              BELL:110 BAR1:237+
          3 | BLANK:26? / LETTER:130 WILD_25:1 BAR1:264+ BELL:100 BAR2:170 POST:70 WILD_10:4 BAR3:140 SEVEN:50
              WILD_5:12 BAR1:237+
    )");
    // The 3000! for three wires is paid as it stands, without their factors.
    lines(1, R"(
        WIRES    3000!  all  WIRES
        SEVEN    50     all  SEVEN WIRES
        POST     40     all  POST WIRES
        BELL     30     all  BELL WIRES
        LETTER   18     all  LETTER WIRES
        BAR3     18     all  BAR3 WIRES
        BAR2     10     all  BAR2 WIRES
        BAR1     3.6    all  BAR1 WIRES
        ANY BAR  1.5    all  BAR3 BAR2 BAR1 WIRES
    )");
    add(Landings{.When = "any>=1 WILD_25 WILD_10 WILD_5 on line"});
    // Factors in one win are summed. SEVEN with WILD_25 and WILD_10 pays 50 x 35 = 1,750; if they
    // were multiplied it would be 12,500, far above the 3,000 for three wires.
    symbolsAddUp();
    presets("WIRES: 11 17 3 mega_win, SEVEN: 17 7 17 super_win");
    tell("WILD_5 WILD_10 WILD_25",
         "Lightning bolts stand for any symbol on the line and multiply the win by 5, 10 or 25. Two of them add up.");
    returns(0.9379, 0x0d7707e1c530749e);
}
