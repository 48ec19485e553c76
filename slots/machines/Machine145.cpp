/*
 * Declares a machine with a single line, where wilds both complete a win and multiply it. WILDS
 * names the three wilds together, so the prices need not list them one by one. The near misses
 * refer to the strips by stop number and depend on their exact order.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens. Three wilds stand in for them and multiply the win by 2, 3 or 7.
MACHINE(Machine145, "Voltage Sevens") {
    look({.Main = "#06242e",
          .Accent = "#7df4ff",
          .Buttons = "#e88a08",
          .InfoButton = "#0a8aa8",
          .BackgroundMain = "#5af0ff",
          .Symbols = "* ink=#03141c; H7 red7; M7 orange7; L7 green7; N7 blue7; O7 violet7",
          .Music = "machine_music_neon",
          .Tunes = "2 10"});
    symbols("BLANK WILD7X=7 WILD3X=3 WILD2X=2 H7 M7 L7 N7 O7");
    group("WILDS", "WILD7X WILD3X WILD2X");
    reels(R"(
          8 | H7:15 BLANK:15 N7:20 BLANK:10 M7:20 BLANK:10 L7:20 BLANK:30 WILD2X:10 BLANK:30 H7:20
            BLANK:10 O7:50 BLANK:30 WILD3X:9 BLANK:30 N7:20 BLANK:10 L7:20 BLANK:10 M7:15 BLANK:20
          0 | WILD7X:5 BLANK:30 N7:20 BLANK:5 M7:15 BLANK:5 L7:20 BLANK:30 WILD2X:9 BLANK:30 H7:25
            BLANK:10 O7:50 BLANK:30 WILD3X:8 BLANK:25 N7:25 BLANK:5 L7:15 BLANK:5 M7:20 BLANK:35
         14 | H7:13 BLANK:20 N7:25 BLANK:10 M7:15 BLANK:10 L7:20 BLANK:35 WILD2X:9 BLANK:30 H7:12 BLANK:10
            O7:50 BLANK:30 WILD3X:8 BLANK:30 N7:20 BLANK:10 L7:20 BLANK:10 M7:15 BLANK:10
    )");
    // H7 WILD2X WILD3X pays 20 times 2 times 3, which is 120. Wilds also pay beside blanks: WILD2X
    // BLANK WILD7X pays 2 times 14, which is 28.
    lines(1, R"(
        WILD    10  all    WILDS
        H7      20  all    H7 WILDS
        M7      15  all    M7 WILDS
        L7      10  all    L7 WILDS
        N7      7   all    N7 WILDS
        O7      4   all    O7 WILDS
        ANY_7   1   all    H7 M7 L7 N7 O7 WILDS
        2_WILD  2   any=2  WILDS
        1_WILD  1   any=1  WILDS
    )");
    symbolsMultiply();
    // Stops count from zero, one number for each reel. In 10 10 9 the first two reels show H7 and
    // the third a blank right after WILD2X on stop 8. Adding or removing a strip entry shifts
    // these numbers.
    add(NearMisses{.Chance = 0.1, .Stops = R"(
            10 10 9, 10 10 15, 10 21 10, 10 13 10, 15 10 10, 9 10 10
            20 20 9, 20 20 15, 20 21 20, 20 13 20, 15 20 20, 9 20 20
    )"});
    tell("WILD7X WILD3X WILD2X", "Stand for any symbol on the line and multiply the win. Several multiply each other.");
    returns(0.9349, 0xb0a55d6b88cebe59);
}
