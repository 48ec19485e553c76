/*
 * Declares a machine with two sets of strips, one for paid spins and one for free spins. A wild in
 * the window starts the free spins, which swap in the set named "free" and lay a lasting wild over
 * the middle reel. The set name must be the same in both places.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens and stars. The wild of the middle reel wins free spins, in which that whole reel is wild.
MACHINE(Machine144, "Starlight Revue") {
    look({.Main = "#14145a",
          .Accent = "#ffe27a",
          .Buttons = "#d8305a",
          .InfoButton = "#3a5ae0",
          .BackgroundMain = "#c8d4ff",
          .FreeGameMain = "#ff5a8a",
          .Symbols = "W1 wild; S3 seven3; S2 seven2; S1 seven1; GS gold-star; RS red-star; BS blue-star",
          .Music = "machine_music_neon",
          .FreeGameMusic = "gold_free_spins_music",
          .Tunes = ">15 >50 >100"});
    symbols("BLANK W1 S3 S2 S1 GS RS BS");
    // W1 stands only on the second strip, once, so a line can never hold more than one wild.
    reels(R"(
          3 | BLANK:2 BS:2 BLANK:1 S1:1 BLANK:3 S3:3 BLANK:3 S2:2 BLANK:2 GS:3 BLANK:3 S2:6 BLANK:4 S3:3 BLANK:4
              S1:7 BLANK:8 RS:17 BLANK:7 BS:2 BLANK:3 GS:10
         10 | BLANK:8 RS:15 BLANK:9 S1:2 BLANK:3 S3:2 BLANK:2 S2:3 BS:1 BLANK:1 W1:1 BLANK:1 GS:1 S2:7 BLANK:3 S1:3
              BLANK:3 S1:3 BLANK:9 BS:8 BLANK:9 S3:8
          3 | BLANK:16 S2:5 BLANK:5 S1:1 BLANK:1 S3:1 BLANK:1 S2:1 BLANK:1 BS:5 BLANK:5 GS:4 BLANK:5 BS:6 BLANK:3
              S3:3 BLANK:3 BS:7 BLANK:7 S1:7 BLANK:16 RS:16
    )");
    // The outer reels repeat strips 1 and 3 of the base set, while the middle one has nothing but
    // W1.
    reels("free", R"(
          3 | = 1
          0 | W1
          3 | = 3
    )");
    // S3 W1 S3 pays 30 and S3 W1 S2 pays 3, but S3 W1 GS mixes a seven with a star and pays
    // nothing.
    lines(5, R"(
        777        30  all  W1 S3
        77         20  all  W1 S2
        7          15  all  W1 S1
        GOLD_STAR  10  all  W1 GS
        RED_STAR   6   all  W1 RS
        BLUE_STAR  2   all  W1 BS
        ANY_SEVEN  3   all  W1 S3 S2 S1
        ANY_STAR   1   all  W1 GS RS BS
    )");
    // The free strips show W1 on every spin, so without "none" the condition would be met again
    // each time.
    add(FreeSpins{.When = "any>=1 W1", .Count = "5", .More = "none", .Reels = "free"});
    add(SpreadingWilds{.Wild = "W1", .Reels = "2", .IsWholeOnly = true, .Stays = true, .In = "FreeSpins"});
    add(Tips{.Says = "A WILD IN FULL VIEW WINS 5 FREE SPINS"});
    tell("W1",
         "Stands for any symbol on a line. In full view it also wins 5 free spins, in which it covers the whole "
         "middle reel.");
    returns(0.9308, 0x6fffc8c67eb2ee7a);
}
