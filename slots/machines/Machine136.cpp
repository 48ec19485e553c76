/*
 * Declares a three-reel game with a single line and no features. The strips say how often a symbol
 * stops, the table turns the three symbols on the line into a factor, and the presets name stops
 * for chosen results.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens and bars. Wilds stand in for them and pay on their own, and even three blanks win.
MACHINE(Machine136, "Heronbrook Sevens") {
    look({.Main = "#202c54",
          .Accent = "#ffc890",
          .Buttons = "#c85a4a",
          .InfoButton = "#2e7a9a",
          .Symbols = "* ink=#1c2440 metal=copper",
          .Music = "machine_music_classic",
          .Tunes = ">15 >50 >100"});
    symbols("WILD RED7 BLUE7 BAR3 BAR2 BAR1 BLANK");
    // The number after a symbol is its weight, not a count of copies, so BLANK:2 is one stop.
    // Blanks hold the even stops and symbols the odd ones. The weights of reel 1 add up to 88, so
    // its wild comes once in 88 spins.
    reels(R"(
          7 | BLANK:2 BAR1:2 BLANK:1 BAR2:7 BLANK:2 RED7:1 BLANK:2 WILD:1 BLANK:2 BAR3:6 BLANK:4 BLUE7:6
            BLANK:4 RED7:3 BLANK:4 BLUE7:7 BLANK:5 BAR2:10 BLANK:7 BAR1:2 BLANK:3 BAR3:7
          3 | BLANK:8 BAR2:15 BLANK:9 WILD:2 BLANK:2 RED7:2 BLANK:2 BLUE7:2 BLANK:4 BAR1:4 BLANK:8 BAR3:8
            BLANK:3 BLUE7:7 BLANK:3 WILD:1 BLANK:3 BAR2:1 BLANK:8 BAR1:8 BLANK:8 RED7:8
          7 | BLANK:10 BLUE7:5 BLANK:5 BAR2:7 BLANK:5 RED7:1 BLANK:5 WILD:1 BLANK:6 BAR1:5 BLANK:5 BAR3:4
            BLANK:5 WILD:1 BLANK:5 RED7:3 BLANK:5 BAR1:7 BLANK:7 BLUE7:7 BLANK:10 BAR2:10
    )");
    // Wilds fit several rows. WILD, RED7 and BLUE7 make ANY_7 for 15, while WILD, RED7 and BAR1
    // fit only WILD_1 for 2.
    lines(1, R"(
        WILD_3   250  any=3  WILD
        RED7_3   100  all    RED7 WILD
        BLUE7_3  75   all    BLUE7 WILD
        BAR_3    50   all    BAR3 WILD
        BAR_2    30   all    BAR2 WILD
        BAR_1    15   all    BAR1 WILD
        ANY_7    15   all    RED7 BLUE7 WILD
        WILD_2   10   any=2  WILD
        ANY_BAR  5    all    BAR1 BAR2 BAR3 WILD
        WILD_1   2    any=1  WILD
        BLANK_3  2    all    BLANK
    )");
    presets(R"(
        WILDx3: 7 3 13, WILDx2+RED7: 7 3 5, WILDx2+BLANK: 7 3 0, WILDx1+BLANKx2: 7 0 0, WILDx1+RED7+BLUE7: 7 5 1
        WILDx1+RED7+BAR1: 7 5 9, BAR3x3: 9 11 11, BAR2x3: 3 1 3, BAR1x3: 1 9 9, RED7x3: 13 5 5, BLUE7x3: 11 7 1
        BAR ANY: 9 1 9, 7 ANY: 13 13 15, BLANKx3: 0 0 0
    )");
    tell("WILD", "Stands for any seven or bar on the line, and also wins on its own.");
    returns(0.9329, 0x3fbbb046167cd643);
}
