/*
 * Defines a three-reel machine as data: its look, symbols, two sets of strips, a paytable and the
 * free spins that link them. Play starts on the unnamed strips; FreeSpins moves it to the set
 * named "free" and draws a multiplier there from TimesDrawn. Presets name stops on these strips,
 * so strips and presets have to change together.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens and bars over three reels. Three FG win free spins, each with a multiplier of its own.
MACHINE(Machine004, "Lagoon Sevens") {
    look({.Main = "#0c4a6a",
          .Accent = "#fff0a0",
          .Buttons = "#e8485a",
          .InfoButton = "#0c8ab0",
          .BackgroundMain = "#0e78c8",
          .FreeGameMain = "#7a3ad0",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "* ink=#0b3552 metal=pearl gloss=.13; W1 wild; S3 coral7; S2 starfish7; S1 palm7; B3 canoe3; B2 "
                     "canoe2; B1 canoe1; FG scatter",
          .Music = "machine_music_sea",
          .FeaturesTurnQuietly = true});
    symbols("W1 S3 S2 S1 B3 B2 B1 BL FG*");
    reels(R"(
          3 | BL:2 B1:2 BL:8 FG:10 BL:8 S3:3 BL:2 S2:2 BL:2 B3:3 BL:4 S2:5 BL:4 S3:3 BL:5 S1:6 BL:6 B2:6
            BL:4 B1:5 BL:6 B3:7
         10 | BL:5 B2:8 BL:9 FG:10 BL:9 S3:2 BL:4 W1:4 B1:5 BL:1 W1:3 BL:1 B3:3 S2:3 BL:3 S1:3 BL:5 W1:5
            BL:4 B1:3 W1:5 S3:5
          3 | BL:10 S2:5 BL:8 FG:10 BL:8 S3:1 BL:1 S2:1 BL:6 B1:6 BL:5 B3:4 BL:6 B1:5 BL:3 S3:2 BL:5 B1:5
            BL:7 S1:7 BL:5 B2:6
    )");
    // S2 on the first reel and S1 on the last take the places of FG, so free spins can't win
    // further ones. The middle reel has no BL at all.
    reels("free", R"(
          3 | BL:2 B1:2 BL:8 S2:10 BL:8 S3:3 BL:2 S2:2 BL:2 B3:3 BL:4 S2:5 BL:4 S3:3 BL:5 S1:6 BL:6 B2:6
            BL:4 B1:5 BL:6 B3:7
         10 | S1:5 W1:1 B3:1 W1:1 B2:9 S3:10 B3:8 W1:1 B1:7 S3:1 W1:1 B1:1 W1:1 S2:1 W1:1 S1:1 W1:1 S2:1
            W1:1 B1:2 W1:1 B2:10
          3 | BL:10 S2:5 BL:8 S1:10 BL:8 S3:1 BL:1 S2:1 BL:6 B1:6 BL:5 B3:4 BL:6 B1:5 BL:3 S3:2 BL:5 B1:5
            BL:7 S1:7 BL:5 B2:6
    )");
    lines(5, R"(
        SEVEN3    30   all  S3 W1
        SEVEN2    20   all  S2 W1
        SEVEN1    10   all  S1 W1
        BAR3      10   all  B3 W1
        BAR2      5    all  B2 W1
        BAR1      2    all  B1 W1
        ANYSEVEN  1.2  all  S3 S2 S1 W1
        ANYBAR    0.6  all  B3 B2 B1 W1
    )");
    // The weights add up to 100, so a free spin multiplies by 0.3 * 1 + 0.55 * 2 + 0.1 * 3 + 0.05
    // * 4 = 1.9 on average.
    add(FreeSpins{.When = "any=3 FG", .Reels = "free", .TimesDrawn = "1:30 2:55 3:10 4:5"});
    add(Tips{.Says = "THREE FREE SPINS SYMBOLS IN FULL VIEW WIN 10 SPINS"});
    // Stops count strip entries from 0: 3 3 3 is the fourth entry of each reel, FG.
    presets(R"(
        FG: 3 3 3, SEVEN3: 5 5 5, SEVEN2: 7 7 7, SEVEN1: 15 15 19, BAR3: 9 12 11, BAR2: 17 1 21, BAR1: 1 8 9
        ANYSEVEN: 15 7 5, ANYBAR: 1 1 11
    )");
    presets("free", R"(
        SEVEN3: 5 5 5, SEVEN2: 7 7 7, SEVEN1: 15 15 19, BAR3: 9 12 11, BAR2: 17 1 21, BAR1: 1 8 9, ANYSEVEN: 15 7 5
        ANYBAR: 1 1 11
    )");
    tell("W1", "Stands for any seven or bar on a line.");
    tell("FG", "Three of them in full view win 10 free spins. Each multiplies its wins by up to 4.");
    returns(0.9315, 0xe70ddf246bba2980);
}
