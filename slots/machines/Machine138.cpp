/*
 * Declares a three-reel game in which wilds both complete a line and multiply its pay. Rows of the
 * table use the group WILDS, so one name covers W2, W3 and W4. Three FG lead to free spins on the
 * set named free, where wilds are far more frequent and FG is absent.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens, stars and cherries. Each reel has a wild of its own, and they multiply each other. Three FG
// win free spins.
MACHINE(Machine138, "Jukebox Diner Sevens") {
    look({.Main = "#8a1030",
          .Accent = "#c8fff4",
          .Buttons = "#e02848",
          .InfoButton = "#18a8a0",
          .BackgroundMain = "#ff8a6a",
          .FreeGameMain = "#40d8ff",
          .Symbols = "* ink=#2a0a2c; ST star",
          .Music = "machine_music_neon",
          .FeaturesTurnQuietly = true});
    symbols("W2=2 W3=3 W4=4 S1 S2 S3 CH ST FG* BLANK");
    group("WILDS", "W2 W3 W4");
    // The number after a symbol is its weight, and without one it weighs 1. FG stands once on each
    // strip, so three of them need all three reels.
    reels(R"(
          1 | BLANK:4 W2 BLANK:3 S1:7 BLANK:3 S2:6 BLANK:3 ST:2 BLANK:3 S3:3 BLANK:3 S1:5 BLANK:3 CH:4
              BLANK:2 S3:3 BLANK:3 ST:3 BLANK:6 FG:7 BLANK:5 S3:2
          1 | BLANK:2 W3 BLANK:3 S2:6 BLANK:3 S1:6 BLANK:3 ST BLANK:2 S3:4 BLANK:3 ST:2 BLANK:3 CH:4 BLANK:2
              S1:6 BLANK:6 FG:7 BLANK:5 ST:2 BLANK:3 S3:4
          1 | BLANK:2 W4 BLANK:3 S3:4 BLANK:3 ST:2 BLANK:3 S3:4 BLANK:3 S1:4 BLANK:3 ST:3 BLANK:3 CH BLANK:3
              S2:5 BLANK:6 FG:8 BLANK:6 CH:4 BLANK:2 S2:6
    )");
    // The weights of each strip add up to 20. On reel 1 the wild thus comes once in 20 spins
    // instead of once in 81.
    reels("free", R"(
          0 | BLANK W2 BLANK ST BLANK S3 BLANK S2 BLANK S1:5 BLANK CH:5
          0 | BLANK W3:2 BLANK ST BLANK S3 BLANK S2 BLANK S1:4 BLANK CH:5
          0 | BLANK W4 BLANK ST BLANK S3 BLANK S2 BLANK S1:5 BLANK CH:5
    )");
    // The factors are those before multiplying: 62.5 in W_ALL becomes 1500 with wilds of 2, 3 and
    // 4. Every row accepts WILDS, so three wilds fit ST_3 at 100 too. Mind the place of W_ALL when
    // moving rows.
    lines(1, R"(
        W_ALL  62.5  all    WILDS
        S3_3   20    all    S3 WILDS
        S2_3   10    all    S2 WILDS
        S1_3   5     all    S1 WILDS
        ST_3   100   all    ST WILDS
        ANY_S  2     all    S1 S2 S3 WILDS
        CH_3   10    any=3  CH WILDS
        CH_2   5     any=2  CH WILDS
        CH_1   1     any=1  CH WILDS
    )");
    // A lone W2 between blanks counts as one cherry and pays 1 times 2. W2 and W3 with a blank
    // count as two and pay 5 times 6, which is 30.
    symbolsMultiply();
    add(Landings{.When = "any>=1 WILDS on line"});
    add(ReelLights{.When = "any>=1 WILDS on line", .AsTheyLand = true});
    add(FreeSpins{.When = "any>=3 FG", .Count = "5", .More = "none", .Reels = "free"});
    add(Tips{.Says = "THREE RECORDS IN FULL VIEW WIN 5 FREE SPINS"});
    presets(R"(
        WILD_ALL: 1 1 1, WILDx2: 1 0 0, WILDx3: 0 1 0, WILDx4: 0 0 1, STARx3: 7 7 5, 777x3: 9 9 7, 77x3: 5 3 15
        7x3: 11 5 9, ANY_7: 11 3 7, CHERRYx3: 13 13 13, CHERRYx2: 13 13 0, CHERYx1: 13 0 0, FGx3: 19 17 17
    )");
    // These stops count along the shorter strips, which end at 11. The cherry is at 11 here but at
    // 13 on the base reels.
    presets("free", R"(
        WILD_ALL: 1 1 1, WILDx2: 1 0 0, WILDx3: 0 1 0, WILDx4: 0 0 1, STARx3: 3 3 3, 777x3: 5 5 5, 77x3: 7 7 7,
        7x3: 9 9 9, ANY_7: 5 7 9, CHERRYx3: 11 11 11, CHERRYx2: 11 11 0, CHERYx1: 11 0 0
    )");
    tell("W2 W3 W4",
         "Stand for any star, seven or cherry on the line and multiply the win. Together they multiply each other: 2X "
         "and 3X pay 6 times.");
    tell("FG", "Three of them in full view win 5 free spins on reels with more wilds.");
    returns(0.9313, 0x96cfd48d88fe0190);
}
