/*
 * Takes over the game of Machine105 and changes its look and its texts. The rules still speak of
 * STAR and GOLD_STAR; hearts are just the pictures drawn for them.
 */
#include "slots/engine/parts/Machine.h"

// The game of Machine105 with hearts in the place of stars.
MACHINE(Machine175, "Knitted Hearts Cottage") {
    look({.Main = "#a82a4a",
          .Accent = "#fff0dc",
          .Buttons = "#2f8a7a",
          .InfoButton = "#d88a20",
          .BackgroundMain = "#ffd8b8",
          .FreeGameMain = "#ffb0c8",
          .Symbols = "* ink=#3c0e20; STAR heart; GOLD_STAR gold_heart",
          .Music = "machine_music_snow",
          .FeaturesTurnQuietly = true});
    LIKE(Machine105);
    // The 7 spins are named here and in the text for COLLECT. Both only tell of a rule that comes
    // with Machine105, so changing them does not change the game.
    add(Tips{.Says = R"(
        BASKETS UNRAVEL 7 SPINS AFTER THEIR LAST HEART
        COLLECT WINS ALL THAT IS IN THE BASKET ABOVE IT
    )"});
    tell("WILD", "Stands for any seven or bar on a line.");
    tell("STAR",
         "Falls into the basket over its reel. One on each reel holds all three, and the other cells spin again: three "
         "times, and three times anew after each new heart. Then all hearts pay, some a jackpot, and nine pay twice.");
    tell("COLLECT",
         "Empties the basket over its reel: all hearts in it pay. Without a new heart they unravel after 7 spins. Each "
         "bet has its own baskets.");
    tell("GOLD_STAR", "Lands in respins. After each of them it adds what it is worth to every red heart.");
}
