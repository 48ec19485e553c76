/*
 * Describes a three-reel machine as data: strips for the base game and for free spins, a pay table
 * for its single line, and the two features that work on them. FreeSpins switches to the strips
 * named "free", and ReelPrizes acts on UPGRADE and DUPGRADE, which stand on those strips alone.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens and bars. Three BONUS win free spins, in which each reel has a prize of its own: an UPGRADE pays
// it and doubles it, a DUPGRADE pays it and doubles those of all reels.
MACHINE(Machine118, "Doubletide Pearls") {
    look({.Main = "#340e70",
          .Accent = "#ffd0f0",
          .Buttons = "#e83c90",
          .InfoButton = "#1aa08c",
          .BackgroundMain = "#d4f4b0",
          .FreeGameMain = "#ffc8e0",
          .Symbols = "H7 seven; BONUS oyster; UPGRADE pearl-2x; DUPGRADE pearls-all",
          .Music = "machine_music_sea",
          .Tunes = ">5",
          .FeaturesTurnQuietly = true});
    symbols("H7 DUPGRADE* UPGRADE* WILD BAR3 BAR2 BAR1 BONUS BLANK");
    reels(R"(
          5 | BLANK:8 H7:14 BLANK:5 BAR2:12 BLANK:9 WILD:22 BLANK:9 BAR1:12 BLANK:5 BAR3:8 BLANK:4 BAR1:13
            BLANK:8 H7:15 BLANK:6 BAR2:10 BLANK:20 BONUS:20 BLANK:20 BAR3:6 BLANK:10 WILD:20
         11 | BLANK:5 BAR1:15 BLANK:10 BONUS:11 BLANK:10 BAR3:8 BLANK:10 WILD:35 BLANK:10 H7:15 BLANK:7
            BONUS:7 BLANK:7 BAR2:12 BLANK:4 BAR3:8 BLANK:8 H7:15 BLANK:8 BAR1:15 BLANK:4 BAR2:10
          3 | BLANK:6 BAR2:22 BLANK:10 WILD:12 BLANK:10 BAR1:22 BLANK:5 BAR3:15 BLANK:6 H7:8 BLANK:10
            WILD:25 BLANK:5 BAR3:15 BLANK:20 BONUS:20 BLANK:20 BAR1:23 BLANK:8 WILD:12 BLANK:10 H7:8
    )");
    // Without BONUS, so free spins cannot win further ones. The name is the one that FreeSpins
    // asks for.
    reels("free", R"(
          0 | BLANK:8 H7:16 BLANK:5 BAR2:12 BLANK:10 WILD:15 BLANK:1 DUPGRADE:2 BLANK:1 BAR3:5 BLANK:6
            BAR1:15 BLANK:8 H7:15 BLANK:8 BAR2:12 BLANK:3 UPGRADE:5 BLANK:3 BAR3:6 BLANK:8 WILD:15
          0 | BLANK:5 BAR1:16 BLANK:3 UPGRADE:5 BLANK:3 BAR3:7 BLANK:10 WILD:25 BLANK:10 H7:15 BLANK:1
            DUPGRADE:3 BLANK:1 BAR2:12 BLANK:4 BAR3:8 BLANK:6 H7:15 BLANK:6 BAR1:18 BLANK:5 BAR2:12
          0 | BLANK:8 BAR2:20 BLANK:10 WILD:12 BLANK:10 BAR1:15 BLANK:6 BAR3:20 BLANK:8 H7:10 BLANK:10
            WILD:25 BLANK:6 BAR3:10 BLANK:3 UPGRADE:5 BLANK:3 BAR1:15 BLANK:1 DUPGRADE:4 BLANK:1 H7:10
    )");
    // BONUS, UPGRADE and DUPGRADE fit no row, so the line pays nothing when one of them is on it.
    lines(1, R"(
        H7       25  all  H7 WILD
        BAR3     5   all  BAR3 WILD
        BAR2     3   all  BAR2 WILD
        BAR1     2   all  BAR1 WILD
        BAR_ANY  1   all  BAR1 BAR2 BAR3 WILD
    )");
    add(FreeSpins{.When = "any=3 BONUS", .Reels = "free"});
    // With a prize of 5 bets, an UPGRADE pays 5 and the next one on that reel pays 10. A DUPGRADE
    // raises the other two reels as well, though they pay nothing for it.
    add(ReelPrizes{.RaisesOne = "UPGRADE", .RaisesAll = "DUPGRADE"});
    tell("WILD", "Stands for any seven or bar on the line.");
    tell("BONUS",
         "Three of them, wherever they land, win 10 free spins. In these each reel has a prize, which is 5 times your "
         "bet to begin with.");
    tell("UPGRADE", "Pays the prize of its reel, then doubles it.");
    tell("DUPGRADE", "Pays the prize of its reel, then doubles the prizes of all reels.");
    returns(0.9396, 0x30e1e05906cb2ecd);
}
