/*
 * Defines a game of one line whose wilds carry the big wins. WILD20X stands on the first and third
 * reels, WILD on all three, and the group WILDS lets both fill in for any paying symbol. The
 * factor given with a symbol multiplies the line's win.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens and bars. Wilds stand in for them; those of the outer reels pay twenty times, or forty together.
MACHINE(Machine229, "Twentyfold Tomb") {
    look({.Main = "#12205e",
          .Accent = "#ffc84a",
          .Buttons = "#d8302a",
          .InfoButton = "#1c58d0",
          .BackgroundMain = "#ffb02a",
          .Symbols = "* ink=#140a26; H7 seven; BAR3 ring3; BAR2 ring2; BAR1 ring1",
          .Music = "machine_music_temple",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = ">5 15"});
    symbols("WILD20X=20 WILD H7 BAR3 BAR2 BAR1 BLANK");
    group("WILDS", "WILD20X WILD");
    reels(R"(
          1 | BLANK:12 WILD20X:3 BLANK:12 BAR2:20 BLANK:7 H7:10 BLANK:6 BAR1:25 BLANK:10 WILD:4 BLANK:10
            BAR3:15 BLANK:5 BAR1:25 BLANK:10 WILD:4 BLANK:10 BAR2:20 BLANK:6 H7:10 BLANK:5 BAR3:15
          3 | BLANK:10 H7:10 BLANK:10 WILD:7 BLANK:10 BAR1:25 BLANK:8 BAR3:15 BLANK:7 BAR2:20 BLANK:5 BAR1:20
            BLANK:10 H7:25 BLANK:10 H7:10 BLANK:10 BAR2:20 BLANK:7 BAR3:15 BLANK:10 WILD:7
          9 | BLANK:6 BAR2:20 BLANK:10 WILD:2 BLANK:10 BAR3:15 BLANK:10 H7:10 BLANK:10 WILD20X:2 BLANK:10
            BAR1:25 BLANK:6 BAR2:20 BLANK:8 H7:10 BLANK:10 BAR3:15 BLANK:10 WILD:2 BLANK:10 BAR1:25
    )");
    lines(1, R"(
        WILD    20  all  WILDS
        H7      20  all  WILDS H7
        BAR3    8   all  WILDS BAR3
        BAR2    6   all  WILDS BAR2
        BAR1    4   all  WILDS BAR1
        ANYBAR  2   all  WILDS BAR3 BAR2 BAR1
    )");
    // Factors are added, not multiplied: WILD20X, H7, WILD20X pays 20 x (20 + 20) = 800 rather
    // than 8000.
    symbolsAddUp();
    // Each triple holds an even stop, which is a blank on these strips, so none of them pays. 1 3
    // 8 shows WILD20X and WILD, with the third reel one stop short of its WILD20X. Changed strips
    // need new triples.
    add(NearMisses{.Chance = 0.04, .Stops = R"(
            1 3 8, 1 3 10, 1 14 9, 1 13 8, 1 13 10, 1 12 6, 1 4 9, 9 3 8, 9 3 10, 9 13 8, 9 13 10, 9 14 9, 19 21 8
            19 21 10, 5 14 9, 5 14 19, 0 14 9, 0 3 9, 2 21 9, 2 15 9
    )"});
    tell("WILD", "Stands for any symbol on the line.");
    tell("WILD20X", "Stands for any symbol on the line and multiplies the win by 20. Two of them multiply it by 40.");
    returns(0.9358, 0xc148071fe9d5c166);
}
