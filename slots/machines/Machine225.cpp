/*
 * Defines a game of one row and one line that plays on two sets of reels. The base reels carry
 * masks, which pay like the plain symbol they cover, and three of them on the line open 8 free
 * spins. Those run on the reels named "ball", which carry wilds where the base reels have masks.
 * The groups MASKS and WILDS tie the symbols to the rules, so a new masked symbol has to join its
 * group as well.
 */
#include "slots/engine/parts/Machine.h"

// One line of costumes. Whoever wears a mask on every reel goes to the ball: in its free spins all masks are wild.
MACHINE(Machine225, "Costume Wardrobe") {
    look({.Main = "#6a2a5a",
          .Accent = "#ffe0b0",
          .Buttons = "#2a8a7a",
          .InfoButton = "#c8642a",
          .Paper = "#f8f0e6",
          .BackgroundMain = "#ffd0a8",
          .FreeGameMain = "#e0c8ff",
          .Symbols =
              "CROWN crown; H7 seven color=#b8283a; M7 seven color=#2a5ab0; BAR2 bar2 color=#6a2a5a; BAR1 bar "
              "color=#6a2a5a; H7_B masked-seven color=#b8283a; M7_B masked-seven color=#2a5ab0; BAR2_B masked-bar2; "
              "BAR1_B masked-bar; H7_WILD wild-seven color=#b8283a; M7_WILD wild-seven color=#2a5ab0; BAR2_WILD "
              "wild-bar2; BAR1_WILD wild-bar",
          .Music = "machine_music_carnival",
          .Tunes = ">2 10 15"});
    oldTimer();
    symbols("CROWN H7 M7 BAR2 BAR1 BLANK H7_B M7_B BAR2_B BAR1_B H7_WILD M7_WILD BAR2_WILD BAR1_WILD");
    group("MASKS", "H7_B M7_B BAR2_B BAR1_B");
    group("WILDS", "H7_WILD M7_WILD BAR2_WILD BAR1_WILD");
    rows(1);
    reels(R"(
          1 | BLANK:246? / H7:500 BAR1:1500 H7_B:500 BAR2:1300 M7_B:700 BAR2_B:900 M7:800 CROWN:260 BAR1_B:1200
              BAR1:1500
          1 | BLANK:246? / M7:760 H7:460 H7_B:460 BAR2_B:860 BAR1:1500 M7_B:660 BAR2:1300 CROWN:240 BAR1_B:1160
              BAR1:1500
          1 | BLANK:246? / BAR1:1500 H7_B:420 M7:700 BAR2_B:820 H7:400 M7_B:620 BAR2:1300 CROWN:220 BAR1_B:1120
              BAR1:1500
    )");
    // The order is that of the base reels, with each mask replaced by its wild: stop 5 of the
    // first reel is H7_B there and H7_WILD here. Only the weights differ.
    reels("ball", R"(
          1 | BLANK:600 / H7:600 BAR1:1200 H7_WILD:400 BAR2:1100 M7_WILD:500 BAR2_WILD:500 M7:800 CROWN:400
              BAR1_WILD:600 BAR1:1200
          1 | BLANK:600 / M7:760 H7:560 H7_WILD:380 BAR2_WILD:480 BAR1:1200 M7_WILD:480 BAR2:1100 CROWN:360
              BAR1_WILD:580 BAR1:1200
          1 | BLANK:600 / BAR1:1200 H7_WILD:360 M7:700 BAR2_WILD:460 H7:500 M7_WILD:460 BAR2:1100 CROWN:320
              BAR1_WILD:560 BAR1:1200
    )");
    // All three symbols must be in a row's list. H7, M7_B and BAR1_WILD miss the rows H7 and M7
    // but fit ANY 7, which pays 12. Three wilds fit every row.
    lines(1, R"(
        WILDS    100  all  WILDS
        CROWN    150  all  CROWN WILDS
        H7       50   all  H7 H7_B WILDS
        M7       30   all  M7 M7_B WILDS
        ANY 7    12   all  H7 M7 H7_B M7_B WILDS
        BAR2     10   all  BAR2 BAR2_B WILDS
        BAR1     5    all  BAR1 BAR1_B WILDS
        ANY BAR  2    all  BAR2 BAR1 BAR2_B BAR1_B WILDS
    )");
    // The masks may differ from reel to reel. The ball's reels have no masks, so this trigger
    // can't come up again during the free spins.
    add(FreeSpins{.When = "all MASKS on line", .Count = "8", .More = "none", .Reels = "ball"});
    add(Landings{.When = "any>=1 WILDS in ball"});
    add(Tips{.Says = "THREE MASKS ON THE LINE OPEN THE BALL: 8 FREE SPINS",
             .InFeatures = "FreeSpins: AT THE BALL ALL MASKS ARE WILD"});
    // Stops count from 0 with a blank before each symbol: 11 7 7 is BAR2_B on all three reels. A
    // change in the order of a strip needs new stops here.
    presets(R"(FREE_GAME_BAR1: 17 17 17, FREE_GAME_BAR2: 11 7 7, FREE_GAME_H7: 5 5 3, FREE_GAME_M7: 9 11 11,
               CROWNS: 15 15 15 mega_win, RED SEVENS: 1 3 9 super_win, BLUE SEVENS: 13 1 5 big_win)");
    tell("H7_B M7_B BAR2_B BAR1_B", "Three masks on the line open the ball: 8 free spins.");
    tell("H7_WILD M7_WILD BAR2_WILD BAR1_WILD", "At the ball everybody in a mask stands for any symbol.");
    returns(0.9303, 0x1f41ebcf9c284912);
}
