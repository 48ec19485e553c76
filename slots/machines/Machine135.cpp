/*
 * Declares a five-reel game whose free spins run on sets of reels of their own. Three or more S on
 * the base reels start them, and FreeSpins then picks one of the sets wild1 to wild5 by weight.
 * Those sets borrow four strips from starless and put a lone Z in place of the fifth. The lines
 * and their pays are the same in both modes.
 */
#include "slots/engine/parts/Machine.h"

// 25 lines of fruits over five reels. Three stars win free spins, in each of which one whole reel is wild.
MACHINE(Machine135, "Melon Orbit") {
    look({.Main = "#063424",
          .Accent = "#ffe070",
          .Buttons = "#f03050",
          .InfoButton = "#12909a",
          .BackgroundMain = "#1c9a84",
          .FreeGameMain = "#c83a7a",
          .Symbols = "* ink=#04201e",
          .Music = "machine_music_space"});
    symbols("Z:Wild W:Watermelon G:Grapes P:Plum O:Orange L:Lemon C:Cherry S:Star");
    reels(R"(
         29 | Z Z Z C C C L L L G G G O O O L L L W W W S P P P G G G W W W S O O O O C C C L
          1 | Z Z Z P P P G G G W W W S L L L Z Z Z O O O C C C P P P S W W W W C C C G G G P
          1 | Z Z Z C C C O O O L L L W W W S C C C L L L G G G O O O S L L L P P P L O O O L
          1 | Z Z Z G G G L L L P P P C C C O O O W W W L L L P P P C C C O O O S G G G L L L
         38 | Z Z Z W W W L L L P P P C C C G G G O O O G G G L L L P P P C C C O O O S W W W
    )");
    // These are the base strips with each S replaced by a neighbouring fruit, so their length
    // stays at 40 and no free spin can win further ones. A change to a base strip has to be
    // repeated here by hand.
    reels("starless", R"(
          0 | Z Z Z C C C L L L G G G O O O L L L W W W P P P P G G G W W W C O O O O C C C L
          0 | Z Z Z P P P G G G W W W L L L L Z Z Z O O O C C C P P P P W W W W C C C G G G P
          0 | Z Z Z C C C O O O L L L W W W W C C C L L L G G G O O O O L L L P P P L O O O L
          0 | Z Z Z G G G L L L P P P C C C O O O W W W L L L P P P C C C O O O G G G G L L L
          0 | Z Z Z W W W L L L P P P C C C G G G O O O G G G L L L P P P C C C O O O W W W W
    )");
    // A row such as = starless 2 takes over the second strip of that set. The strip of the wild
    // reel is just Z, so wherever it stops, it shows nothing else.
    reels("wild1", R"(
          0 | Z
          0 | = starless 2
          0 | = starless 3
          0 | = starless 4
          0 | = starless 5
    )");
    reels("wild2", R"(
          0 | = starless 1
          0 | Z
          0 | = starless 3
          0 | = starless 4
          0 | = starless 5
    )");
    reels("wild3", R"(
          0 | = starless 1
          0 | = starless 2
          0 | Z
          0 | = starless 4
          0 | = starless 5
    )");
    reels("wild4", R"(
          0 | = starless 1
          0 | = starless 2
          0 | = starless 3
          0 | Z
          0 | = starless 5
    )");
    reels("wild5", R"(
          0 | = starless 1
          0 | = starless 2
          0 | = starless 3
          0 | = starless 4
          0 | Z
    )");
    lines(25, R"(
        run with Z  5    4     3
        Z           4    3     0.6
        W           3    1     0.4
        G           2    0.8   0.2
        P           2    0.8   0.2
        O           1    0.4   0.12
        L           0.8  0.32  0.12
        C           0.8  0.32  0.12
    )");
    anywhere(R"(
        any  5   4  3
        S    20  5  2
    )");
    // The weights add up to 100, so they read as percentages: reels 2 and 3 are wild in 30 of 100
    // free spins each, reel 5 in only 5. The names must be those of the sets above.
    add(FreeSpins{.When = "any>=3 S", .Reels = "wild1:25 wild2:30 wild3:30 wild4:10 wild5:5"});
    add(SpreadingWilds{.Wild = "Z", .Reels = "1 2 3 4 5", .IsWholeOnly = true, .In = "FreeSpins"});
    add(Landings{.When = "any>=1 Z", .Sound = "silence"});
    // Stops count from 0 and name the middle row. STARx3 has S itself at 21 and 12 on the first
    // two reels, while 16 on reel 3 shows the S of stop 15 beside it.
    presets(R"(
        STARx3: 21 12 16 7 19, STARx4: 21 12 16 33 19, STARx5: 21 12 16 33 35, WILDx3: 1 1 1 17 16
        WILDx4: 1 1 1 1 16, WILDx5: 1 1 1 1 1, WATERMELONx3: 19 10 13 10 13, WATERMELONx4: 19 10 13 19 13
        WATERMELONx5: 19 10 13 19 4, GRAPESx3: 10 7 23 7 10, GRAPESx4: 10 7 23 4 10, GRAPESx5: 10 7 23 7 22
        PLUMx3: 23 4 33 7 4, PLUMx4: 23 4 33 10 4, PLUMx5: 23 4 33 10 10, ORANGEx3: 13 20 26 4 4
        ORANGEx4: 13 20 26 16 4, ORANGEx5: 13 20 26 16 19, LEMONx3: 16 14 20 16 22, LEMONx4: 16 14 20 7 22
        LEMONx5: 16 14 20 7 7, CHERRYx3: 4 23 17 7 19, CHERRYx4: 4 23 17 13 19, CHERRYx5: 4 23 17 13 13
    )");
    tell("Wild", "Stands for any fruit on a line. In each free spin, one whole reel is wild.");
    tell("Star", "Three or more, wherever they land, win 10 free spins.");
    returns(0.9338, 0x5623a9422deaa111);
}
