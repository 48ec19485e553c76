/*
 * Describes a machine with three reels and five lines, whose wilds both complete other wins and
 * pay by themselves. The rule names in the pay table matter beyond display, since WildFactors uses
 * them to tell the two cases apart.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens, bars and dollars. Two kinds of wilds stand in for them and multiply, and pay on their own.
MACHINE(Machine159, "Mint Street Midnight") {
    look({.Main = "#053a34",
          .Accent = "#b0ffd0",
          .Buttons = "#c85a24",
          .InfoButton = "#2a6ac0",
          .BackgroundMain = "#ff9a3a",
          .Symbols = "* ink=#03211f metal=cop gloss=.12; SEVEN3 red7; SEVEN2 gold7; SEVEN1 blue7; BAR2 ingot2; BAR1 "
                     "ingot1; DOLLAR dollars",
          .Music = "machine_music_neon"});
    symbols("WILD5X=0* WILD2X=0* SEVEN3 SEVEN2 SEVEN1 BAR2 BAR1 DOLLAR BLANK");
    group("WILDS", "WILD5X WILD2X");
    // The wilds stand together on each reel, WILD5X at stop 6 between two WILD2X, so stop 6 on all
    // three fills the window with nine wilds.
    reels(R"(
          6 | BLANK:8 BAR1:3 BLANK:5 SEVEN1:1 BLANK:1 WILD2X:1 WILD5X:1 WILD2X:1 BLANK:1 DOLLAR:3 BLANK:3
            SEVEN3:3 BLANK:3 SEVEN1:7 BLANK:7 BAR1:13 BLANK:10 BAR2:12 BLANK:10 DOLLAR:8 BLANK:8 SEVEN2:8
          6 | BLANK:4 DOLLAR:4 BLANK:9 SEVEN1:5 BLANK:1 WILD2X:1 WILD5X:1 WILD2X:1 BLANK:1 BAR1:10 BLANK:10
            BAR2:11 BLANK:10 DOLLAR:10 BLANK:5 SEVEN2:5 BLANK:6 SEVEN1:10 BLANK:13 BAR1:4 BLANK:4 SEVEN3:4
          6 | BLANK:1 SEVEN1:6 BLANK:8 DOLLAR:6 BLANK:1 WILD2X:1 WILD5X:1 WILD2X:1 BLANK:1 BAR1:6 BLANK:7
            BAR2:7 BLANK:7 SEVEN3:7 BLANK:7 DOLLAR:10 BLANK:15 SEVEN1:9 BLANK:7 SEVEN2:7 BLANK:7 BAR1:2
    )");
    lines(5, R"(
        WILD5x3      1000  all    WILD5X
        WILD2x3      200   all    WILD2X
        ANY_3_WILDS  100   all    WILDS
        SEVEN3       16    all    SEVEN3 WILDS
        SEVEN2       10    all    SEVEN2 WILDS
        SEVEN1       6     all    SEVEN1 WILDS
        ANYSEVEN     4     all    SEVEN3 SEVEN2 SEVEN1 WILDS
        BAR2         4     all    BAR2 WILDS
        BAR1         2     all    BAR1 WILDS
        DOLLAR3      2     all    DOLLAR WILDS
        ANYBAR       1     all    BAR2 BAR1 WILDS
        WILD5X_2     5     any=2  WILD5X
        WILD2X_2     0.8   any=2  WILD2X
        ANY_2_WILDS  2     any=2  WILDS
        WILD5X_1     1     any=1  WILD5X
        WILD2X_1     0.4   any=1  WILD2X
    )");
    // Each rule that pays for wilds alone has WILD in its name, and no other rule does, so Except
    // leaves just those at their listed pay. SEVEN1 WILD2X WILD5X pays 6 * 2 * 5 = 60. A new rule
    // has to be named with this in mind.
    add(WildFactors{.Wilds = "WILD5X:5 WILD2X:2", .Except = "WILD"});
    presets(R"(
        3xWILD2X: 4 4 4, 2xWILD2X: 4 4 3, 1xWILD2X: 4 3 3, 9xWILDS: 6 6 6, 3x777: 11 21 13, 3x77: 21 15 19
        3x7: 3 3 1, ANY 7: 11 15 1, 3xBAR2: 17 11 11, 3xBAR1: 1 9 9, ANY BAR: 17 11 9, 3xDOLLAR: 9 1 3
    )");
    tell("WILD2X", "Stands for any symbol on a line and doubles the win.");
    tell("WILD5X", "Stands for any symbol on a line and multiplies the win by 5. Wilds alone pay as listed.");
    returns(0.9334, 0x1e2c597066b0ffab);
}
