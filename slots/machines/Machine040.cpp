/*
 * Sets up a five-line slot whose free spins each make one reel wild. The base strips carry W1_BASE
 * on the middle reel, and one in view starts six free spins. Each of these uses one of the sets
 * wild1, wild2 and wild3, in which one strip is nothing but W1_BONUS, and SpreadingWilds makes
 * that a wild over the whole reel.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens and bars. The wild of the middle reel wins free spins, in each of which one whole reel is wild.
MACHINE(Machine040, "Dusty Duel at Dusk") {
    look({.Main = "#4a1430",
          .Accent = "#ffcf7a",
          .Buttons = "#c8322a",
          .InfoButton = "#8a3a7a",
          .BackgroundMain = "#e0503c",
          .FreeGameMain = "#6a3af0",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "* ink=#2a0c1e metal=cream; W1_BASE wild; W1_BONUS wild; S3 red7; S2 blue7; S1 green7; B3 "
                     "cartridge3; B2 cartridge2; B1 cartridge1",
          .Music = "machine_music_saloon",
          .Tunes = ">6 >13"});
    symbols("BLANK W1_BASE W1_BONUS S3 S2 S1 B3 B2 B1");
    group("WILDS", "W1_BASE W1_BONUS");
    // The weights of the middle strip add up to 124. W1_BASE and the blanks next to it weigh 1
    // each, so it is in view in 3 of 124 spins on average.
    reels(R"(
          3 | BLANK:2 B1:2 BLANK:1 S1:1 BLANK:3 S3:3 BLANK:3 S2:2 BLANK:2 B3:3 BLANK:3 S2:6 BLANK:4 S3:3 BLANK:4
              S1:7 BLANK:8 B2:17 BLANK:7 B1:2 BLANK:3 B3:10
         10 | BLANK:10 B2:16 BLANK:10 S1:2 BLANK:9 S3:3 BLANK:8 S2:2 B1:1 BLANK:1 W1_BASE:1 BLANK:1 B3:1 S2:8
              BLANK:5 S1:1 BLANK:4 S1:5 BLANK:9 B1:9 BLANK:9 S3:9
          3 | BLANK:16 S2:5 BLANK:5 S1:1 BLANK:1 S3:1 BLANK:1 S2:1 BLANK:1 B1:5 BLANK:5 B3:4 BLANK:5 B1:6 BLANK:3
              S3:3 BLANK:3 B1:7 BLANK:7 S1:7 BLANK:16 B2:16
    )");
    // Where an outer reel is wild, the middle one has the strip of its neighbour on that side.
    reels("wild1", R"(
          0 | W1_BONUS
         10 | BLANK:10 B1:16 BLANK:10 S1:2 BLANK:9 S3:3 BLANK:8 S2:2 BLANK:1 B3:1 BLANK:1 S2:1 BLANK:1 S3:8 BLANK:5
              S1:1 BLANK:4 B2:5 BLANK:9 B1:9 BLANK:9 B3:9
          3 | = 3
    )");
    reels("wild2", R"(
          3 | = 1
          0 | W1_BONUS
          3 | = 3
    )");
    // As in wild1, the middle strip keeps its own weights stop by stop and takes over the
    // neighbour's order of symbols: its second stop, of weight 16, is B2 in the base game, B1 in
    // wild1 and S2 here.
    reels("wild3", R"(
          3 | = 1
         10 | BLANK:10 S2:16 BLANK:10 S1:2 BLANK:9 S3:3 BLANK:8 S2:2 BLANK:1 B1:1 BLANK:1 B3:1 BLANK:1 B1:8 BLANK:5
              S3:1 BLANK:4 B1:5 BLANK:9 S1:9 BLANK:9 B2:9
          0 | W1_BONUS
    )");
    // Three wilds need no row, since they cannot meet on a line: W1_BASE lies on the middle reel
    // alone, and each free set has a single wild strip.
    lines(5, R"(
        S3     30  all  WILDS S3
        S2     20  all  WILDS S2
        S1     15  all  WILDS S1
        B3     10  all  WILDS B3
        B2     6   all  WILDS B2
        B1     2   all  WILDS B1
        ANY_S  3   all  WILDS S3 S2 S1
        ANY_B  1   all  WILDS B3 B2 B1
    )");
    // None of the three sets contains W1_BASE, so nothing in a free spin could start more of them.
    add(FreeSpins{.When = "any>=1 W1_BASE", .Count = "6", .More = "none", .Reels = "wild1 wild2 wild3"});
    add(SpreadingWilds{.Wild = "W1_BONUS", .Reels = "1 2 3", .IsWholeOnly = true});
    add(Tips{.Says = "A WILD IN FULL VIEW WINS 6 FREE SPINS"});
    tell("W1_BASE", "Stands for any symbol on a line. In full view it also wins 6 free spins.");
    tell("W1_BONUS", "Covers one whole reel in every free spin.");
    returns(0.9328, 0x0d3231c93076a0f1);
}
