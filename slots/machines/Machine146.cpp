/*
 * Declares a machine with two sets of strips that share the same lines and prices. A draw decides
 * for each spin which set is used, and the "wild" set brings its own ground and sound. That name
 * links the strips, the draw and the ground, so it has to be changed in all three together.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens and bars. Now and then a spin is played on reels that are crowded with wilds.
MACHINE(Machine146, "Tumbleweed Wildstorm") {
    look({.Main = "#4a1410",
          .Accent = "#ffd080",
          .Buttons = "#2a7a74",
          .InfoButton = "#c87a24",
          .BackgroundMain = "#ff9a2a",
          .Symbols = "* ink=#24120e metal=hide gloss=.12; SEVEN3 red7; SEVEN2 blue7; SEVEN1 green7; BAR3 belt3; BAR2 "
                     "belt2; BAR1 belt1",
          .Music = "machine_music_saloon",
          .Tunes = ">15 >50 >100"});
    symbols("WILD SEVEN1 SEVEN2 SEVEN3 BAR1 BAR2 BAR3 BLANK");
    // Each of these strips has a single WILD, unlike the set below.
    reels(R"(
         11 | BLANK:2 BAR1:2 BLANK:1 SEVEN1:1 BLANK:3 SEVEN3:3 BLANK:3 SEVEN2:2 BLANK:2 BAR3:3 BLANK:1
            WILD:1 BLANK:1 SEVEN3:3 BLANK:4 SEVEN1:7 BLANK:6 BAR2:10 BLANK:5 BAR1:2 BLANK:3 BAR3:5
         10 | BLANK:5 BAR2:10 BLANK:5 SEVEN1:2 BLANK:3 SEVEN3:2 BLANK:2 SEVEN2:3 BAR1:1 BLANK:1 WILD:1
            BLANK:1 BAR3:1 SEVEN2:7 BLANK:3 SEVEN1:3 BLANK:3 SEVEN1:3 BLANK:9 BAR1:8 BLANK:9 SEVEN3:8
          7 | BLANK:10 SEVEN2:5 BLANK:5 SEVEN1:1 BLANK:1 SEVEN3:1 BLANK:1 WILD:1 BLANK:1 BAR1:5 BLANK:5
            BAR3:4 BLANK:5 BAR1:6 BLANK:3 SEVEN3:3 BLANK:3 BAR1:7 BLANK:7 SEVEN1:7 BLANK:10 BAR2:9
    )");
    // There are no bars in this set. Stops 7 to 9 of each reel are wilds in a row, so with all
    // reels on stop 8 the window is full of them and each of the five lines pays 30.
    reels("wild", R"(
         11 | BLANK:2 SEVEN1:2 BLANK:1 WILD:1 BLANK:3 SEVEN3:3 BLANK:3 WILD:1 WILD:1 WILD:1 BLANK:1 SEVEN2:1
            BLANK:1 WILD:3 BLANK:4 WILD:6 BLANK:6 WILD:8 BLANK:7 WILD:2 BLANK:3 WILD:10
         10 | BLANK:5 SEVEN1:10 BLANK:7 WILD:2 BLANK:3 SEVEN3:2 BLANK:2 WILD:1 WILD:1 WILD:1 BLANK:1
            SEVEN2:1 BLANK:1 WILD:7 BLANK:3 WILD:3 BLANK:3 WILD:3 BLANK:9 WILD:8 BLANK:9 WILD:8
          7 | BLANK:16 SEVEN1:5 BLANK:5 WILD:1 BLANK:3 SEVEN3:1 BLANK:5 WILD:1 WILD:1 WILD:1 BLANK:5
            SEVEN2:4 BLANK:5 WILD:2 BLANK:5 WILD:3 BLANK:5 WILD:2 BLANK:10 WILD:2 BLANK:16 WILD:2
    )");
    // SEVEN3 WILD SEVEN1 pays 2 and BAR3 WILD BAR1 pays 0.4, but a seven and a bar on one line pay
    // nothing, even with a wild.
    lines(5, R"(
        WILD      30   all  WILD
        SEVEN3    20   all  WILD SEVEN3
        SEVEN2    15   all  WILD SEVEN2
        SEVEN1    10   all  WILD SEVEN1
        BAR3      8    all  WILD BAR3
        BAR2      6    all  WILD BAR2
        BAR1      2    all  WILD BAR1
        ANYSEVEN  2    all  WILD SEVEN3 SEVEN2 SEVEN1
        ANYBAR    0.4  all  WILD BAR3 BAR2 BAR1
    )");
    symbolsMultiply();
    // The shares add up to 1000, so 34 of them give the wild set about 3.4 percent of the spins.
    add(DrawnReels{.Sets = "base:966 wild:34"});
    add(ReelGrounds{.Colors = "wild:url(#gold)", .Sound = "wild_reels_spin", .HoldsBack = true});
    tell("WILD", "Stands for any symbol on a line. Now and then the reels light up and spin with many more of them.");
    returns(0.9337, 0x74663fa623483c71);
}
