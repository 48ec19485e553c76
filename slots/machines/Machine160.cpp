/*
 * Describes a machine with five reels and two separate ways to win: runs of fruits on 25 lines, in
 * which Z stands in, and stars counted over the whole window.
 */
#include "slots/engine/parts/Machine.h"

// 25 lines of fruits over five reels. Three stars or more pay wherever they stand.
MACHINE(Machine160, "Coconut Cove Fruits") {
    look({.Main = "#0a5a80",
          .Accent = "#fff08a",
          .Buttons = "#ff3a7a",
          .InfoButton = "#12a8a0",
          .BackgroundMain = "#28a8f0",
          .Symbols = "* ink=#2e1408; Watermelon pineapple; Grapes papaya; Plum pitaya; Orange mango; Lemon bananas; "
                     "Cherry kiwi; Star starfish",
          .Music = "machine_music_sea",
          .Tunes = ">2 >4 >15"});
    symbols("Z:Wild W:Watermelon G:Grapes P:Plum O:Orange L:Lemon C:Cherry S:Star");
    reels(R"(
          1 | Z Z Z C C C L L L G G G O O O L L L W W W S P P P G G G C C C S O O O O C C C L
         12 | Z Z Z P P P G G G W W W S L L L Z Z Z O O O C C C P P P S W W W W C C C G G G P
         15 | Z Z Z C C C O O O L L L W W W S C C C L L L G G G O O O S L L L P P P L O O O L
         33 | Z Z Z G G G L L L P P P C C C O O O W W W L L L P P P C C C O O O S G G G L L L
          1 | Z Z Z W W W L L L P P P C C C G G G O O O G G G L L L P P P C C C O O O S W W W
    )");
    lines(25, R"(
        run with Z  5   4    3
        Z           20  4    1
        W           4   1.6  0.6
        G           3   1.2  0.4
        P           3   1.2  0.4
        O           2   0.4  0.2
        L           2   0.4  0.2
        C           2   0.4  0.2
    )");
    // No strip has two stars within three places of each other, so a window of three rows shows at
    // most one per reel and five in all. Stars set closer could bring six, for which there is no
    // pay here.
    anywhere(R"(
        any  5    4   3
        S    100  10  2
    )");
    tell("Wild", "Stands for any fruit on a line.");
    tell("Star", "Three or more pay, wherever they land.");
    returns(0.9318, 0x2ceb882be3c0c29e);
}
