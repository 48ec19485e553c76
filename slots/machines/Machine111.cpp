/*
 * Describes the whole machine as data: strips with weighted stops, one line with its rules, near
 * misses and preset outcomes. The texts refer to each other by symbol names, by the group WILDS
 * and by stop numbers counted from 0. Moving a stop on a strip therefore also changes what the
 * near misses and presets show.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens and bars. The numbers on the wilds that stand in for them are added up and multiply the win.
MACHINE(Machine111, "Plum Blossom Abacus") {
    look({.Main = "#2c0e40",
          .Accent = "#ffd2ec",
          .Buttons = "#e0408a",
          .InfoButton = "#6a4ad0",
          .BackgroundMain = "#ff8ac0",
          .Symbols = "* ink=#2e0f3a metal=brass gloss=.1; H7 red7; M7 blue7; L7 green7; N7 orange7; BAR3 beads3; BAR2 "
                     "beads2; BAR1 beads1",
          .Music = "machine_music_blossom"});
    symbols("BLANK BAR1 BAR2 BAR3 H7 L7 M7 N7 WILD2X=2 WILD3X=3 WILD4X=4 WILD5X=5 WILD20X=20");
    group("WILDS", "WILD2X WILD3X WILD4X WILD5X WILD20X");
    reels(R"(
          2 | WILD4X:5 WILD2X:8 WILD5X:3 WILD2X:7 WILD3X:10 BLANK:20 N7:20 BLANK:15 H7:15 BLANK:15 BAR3:20
            BLANK:5 BAR2:20 BLANK:5 L7:20 BLANK:5 M7:25 BLANK:5 BAR1:25 BLANK:10 H7:10 BLANK:20
          0 | WILD20X:4 BLANK:35 BAR3:40 BLANK:10 N7:75 BLANK:15 H7:30 BLANK:10 BAR3:35 BLANK:40 WILD2X:15
            BLANK:40 L7:60 BLANK:10 BAR2:75 BLANK:10 BAR1:75 BLANK:15 H7:25 BLANK:15 M7:55 BLANK:33
          2 | WILD4X:3 WILD2X:5 WILD5X:2 WILD2X:5 WILD3X:5 BLANK:25 N7:25 BLANK:15 H7:7 BLANK:15 BAR3:35
            BLANK:10 BAR2:35 BLANK:15 L7:30 BLANK:15 M7:20 BLANK:15 BAR1:40 BLANK:15 H7:8 BLANK:25
    )");
    // The rules stand from the highest pay to the lowest. N7 belongs to both mixed families: with
    // two different bars it pays 1, with two other sevens 3. M7 between WILD2X and WILD5X pays 12
    // times 7, that is 84.
    lines(1, R"(
        H7_RULE           15  all  H7 WILDS
        M7_RULE           12  all  M7 WILDS
        L7_RULE           10  all  L7 WILDS
        N7_RULE           8   all  N7 WILDS
        BAR3_RULE         5   all  BAR3 WILDS
        BAR2_RULE         4   all  BAR2 WILDS
        BAR1_RULE         3   all  BAR1 WILDS
        ANY7_RULE         3   all  H7 M7 L7 N7 WILDS
        ANY_BAR_RULE      1   all  N7 BAR1 BAR2 BAR3 WILDS
        ANY_H7_BAR3_RULE  1   all  H7 BAR3 WILDS
        ANY_M7_BAR2_RULE  1   all  M7 BAR2 WILDS
        ANY_L7_BAR1_RULE  1   all  L7 BAR1 WILDS
    )");
    symbolsAddUp();
    awaits("all WILDS on line");
    add(Landings{.When = "any>=1 WILDS on line"});
    // Each triple has one BLANK and so pays nothing: 2 0 5 stops at WILD5X, WILD20X and the BLANK
    // right after WILD3X.
    add(NearMisses{.Chance = 0.04, .Stops = R"(
            2 0 5, 2 6 21, 3 10 5, 1 0 5, 3 6 21, 1 10 7, 0 18 5, 0 0 21, 4 10 9, 4 0 5, 4 18 21, 20 0 5, 8 0 21
            20 10 19, 8 10 9, 2 1 0, 0 21 1, 0 9 2, 3 11 3, 1 1 4, 5 0 8, 21 6 0, 5 10 3, 21 0 20, 7 0 3
    )"});
    // For example, 8 6 8 finds H7 on all three strips.
    presets(R"(
        H7: 8 6 8, M7: 16 20 16, L7: 14 12 14, N7: 6 4 6, BAR3: 10 8 10, BAR2: 12 14 12, BAR1: 18 16 18
        ANY7: 8 12 16, ANY_BAR: 18 14 10
    )");
    tell("WILD2X WILD3X WILD4X WILD5X WILD20X",
         "Stand for any symbol on the line and multiply the win. Their numbers add up: 2X and 5X multiply it by 7.");
    tell("N7", "Counts as a seven and as a bar.");
    returns(0.9393, 0xa8a9b0e285d5e303);
}
