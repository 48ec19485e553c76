/*
 * Describes a three-reel machine whose wilds fit the seven and bar rules and also have pays of
 * their own. The weights decide how often a symbol stops, the line rules what it pays, and the
 * factor in the symbol list what it multiplies.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens and bars. Wilds stand in for them and pay on their own; one on the middle reel pays five times.
MACHINE(Machine080, "Velvet Curtain Sevens") {
    look({.Main = "#3a0812",
          .Accent = "#ffe27a",
          .Buttons = "#c81c38",
          .InfoButton = "#8a4a9a",
          .BackgroundMain = "#ffb02a",
          .Symbols = "* ink=#2c0410 metal=gilt gloss=.08; SEVEN3 red7; SEVEN2 blue7; SEVEN1 green7; BAR3 ticket3; BAR2 "
                     "ticket2; BAR1 ticket1",
          .Music = "machine_music_classic",
          .Tunes = ">10 >40 >80",
          .DancesAwaited = 0});
    symbols("WILD5X=5 WILD SEVEN1 SEVEN2 SEVEN3 BAR1 BAR2 BAR3 BLANK");
    group("WILDS", "WILD5X WILD");
    // WILD5X has a single place, on the middle reel, with a weight of 1 out of 116.
    reels(R"(
          5 | BLANK:2 BAR1:2 BLANK:1 SEVEN1:1 WILD:1 SEVEN3:1 WILD:1 SEVEN2:1 BLANK:1 BAR3:3 BLANK:4 SEVEN2:6
            BLANK:4 SEVEN3:3 BLANK:4 SEVEN1:7 BLANK:8 BAR2:17 BLANK:7 BAR1:2 BLANK:3 BAR3:10
          5 | BLANK:8 BAR2:15 BLANK:9 SEVEN1:2 WILD:2 SEVEN3:2 WILD:2 SEVEN2:2 BLANK:4 BAR1:4 BLANK:8 BAR3:8
            BLANK:7 SEVEN2:7 BLANK:1 SEVEN1:1 WILD5X:1 SEVEN1:1 BLANK:8 BAR1:8 BLANK:8 SEVEN3:8
          5 | BLANK:16 SEVEN2:5 BLANK:5 SEVEN1:1 WILD:1 SEVEN3:1 WILD:1 SEVEN2:1 BLANK:1 BAR1:5 BLANK:5
            BAR3:4 BLANK:5 BAR1:6 BLANK:3 SEVEN3:3 BLANK:3 BAR1:7 BLANK:7 SEVEN1:7 BLANK:16 BAR2:16
    )");
    // The any rules look at wilds alone: one WILD pays 0.4 even beside two blanks. SEVEN1 WILD5X
    // SEVEN1 pays 10 x 5 = 50.
    lines(5, R"(
        WILD3     20   any=3  WILDS
        SEVEN3    16   all    WILDS SEVEN3
        SEVEN2    13   all    WILDS SEVEN2
        SEVEN1    10   all    WILDS SEVEN1
        ANYSEVEN  4    all    WILDS SEVEN3 SEVEN2 SEVEN1
        BAR3      8    all    WILDS BAR3
        BAR2      5    all    WILDS BAR2
        BAR1      2    all    WILDS BAR1
        ANYBAR    1    all    WILDS BAR3 BAR2 BAR1
        WILD2     2    any=2  WILDS
        WILD1     0.4  any=1  WILDS
    )");
    symbolsMultiply();
    // WILD is left out here, so only the multiplying wild has a landing of its own.
    add(Landings{.When = "any>=1 WILD5X"});
    tell("WILD", "Stands for any symbol on a line.");
    tell("WILD5X", "Stands for any symbol on a line and multiplies the win by 5.");
    returns(0.9368, 0xc2b887b76e017e22);
}
