/*
 * Sets up nine lines, and free spins on strips of their own. Three BONUS in the window open them,
 * and one of four reel sets is drawn, which decides where BONUSWILD falls thickest. Held wilds
 * then gather these coins reel by reel and fill a reel at the third. The parts find each other by
 * name, so a set or symbol renamed in one place has to be renamed in the others.
 */
#include "slots/engine/parts/Machine.h"

// Nine lines across the square. Three fountains open free spins, in which the third coin that falls into a reel turns
// it all wild.
MACHINE(Machine202, "Fountain Square Coins") {
    look({.Main = "#1f6a8a",
          .Accent = "#fff4b0",
          .Buttons = "#c8562c",
          .InfoButton = "#5a7a2c",
          .Paper = "#f0f2ee",
          .BackgroundMain = "#a8dcf4",
          .FreeGameMain = "#b0c0ff",
          .Symbols =
              "WILD wild color=#1f6a8a; BONUS fountain; BONUSWILD wish; PIGEON pigeon; BALLOONS balloons; STATUE "
              "statue; ICE cone; CLOVER color=#3a8a4a; PLUM color=#6a3a8a; LEMON color=#e0b02a",
          .Music = "machine_music_classic",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD BONUS* BONUSWILD STATUE BALLOONS PIGEON ICE CLOVER PLUM LEMON");
    group("WILDS", "WILD BONUSWILD");
    // Each strip has BONUS once, so three of them need one on every reel. BONUSWILD is left out
    // here, as WILD and BONUS are from the strips for free spins.
    reels(R"(
          4 | LEMON:2106 PLUM:96 CLOVER:700 ICE:500 LEMON:2106 PIGEON:400 PLUM:96 LEMON:2106 BONUS:855? CLOVER:700
              LEMON:2106 BALLOONS:260 LEMON:2106 ICE:500 CLOVER:700 WILD:140 CLOVER:700 LEMON:2106 STATUE:180
              CLOVER:700
          7 | PLUM:800 LEMON:108 ICE:480 CLOVER:1638 BALLOONS:240 LEMON:108 PLUM:800 WILD:130 LEMON:108 CLOVER:1638
              PIGEON:380 PLUM:800 LEMON:108 STATUE:160 LEMON:108 PLUM:800 BONUS:855? LEMON:108 ICE:480 LEMON:108
          2 | CLOVER:84 LEMON:900 PIGEON:360 PLUM:1872 CLOVER:84 BONUS:855? LEMON:900 PLUM:1872 ICE:460 STATUE:140
              PLUM:1872 CLOVER:84 BALLOONS:220 PLUM:1872 CLOVER:84 ICE:460 CLOVER:84 PLUM:1872 WILD:120 PLUM:1872
    )");
    // Coins lean to the first reel here, with 600 against 340 and 280. At noon the second has 700,
    // in the evening the third 800.
    reels("morning", R"(
          4 | LEMON:1620 PLUM:320 BONUSWILD:600 CLOVER:700 ICE:500 LEMON:1620 PIGEON:400 PLUM:320 BALLOONS:260
              LEMON:1620 STATUE:180 CLOVER:700 PLUM:320
          7 | PLUM:800 LEMON:360 ICE:480 CLOVER:1260 BONUSWILD:340 LEMON:360 BALLOONS:240 PLUM:800 PIGEON:380
              LEMON:360 STATUE:160 CLOVER:1260 PLUM:800
          2 | CLOVER:280 LEMON:900 PIGEON:360 PLUM:1440 BONUSWILD:280 ICE:460 LEMON:900 STATUE:140 CLOVER:280
              BALLOONS:220 PLUM:1440 LEMON:900
    )");
    // A strip can be taken over from a set above: morning 3 is the third one there, so a change to
    // it is a change here, too.
    reels("noon", R"(
          4 | LEMON:1620 PLUM:320 BONUSWILD:300 CLOVER:700 ICE:500 LEMON:1620 PIGEON:400 PLUM:320 BALLOONS:260
              LEMON:1620 STATUE:180 CLOVER:700 PLUM:320
          7 | PLUM:800 LEMON:360 ICE:480 CLOVER:1260 BONUSWILD:700 LEMON:360 BALLOONS:240 PLUM:800 PIGEON:380
              LEMON:360 STATUE:160 CLOVER:1260 PLUM:800
          2 | = morning 3
    )");
    reels("evening", R"(
          4 | = noon 1
          7 | = morning 2
          2 | CLOVER:280 LEMON:900 PIGEON:360 PLUM:1440 BONUSWILD:800 ICE:460 LEMON:900 STATUE:140 CLOVER:280
              BALLOONS:220 PLUM:1440 LEMON:900
    )");
    // Short strips with 500 for coins on all three reels, about a tenth of the weight of each.
    reels("night", R"(
          3 | STATUE:300 ICE:700 PIGEON:600 BALLOONS:300 BONUSWILD:500 CLOVER:500 LEMON:900 PLUM:900
          3 | BALLOONS:400 PLUM:900 PIGEON:600 STATUE:300 BONUSWILD:500 ICE:500 CLOVER:900 LEMON:900
          3 | PIGEON:600 CLOVER:900 ICE:700 STATUE:300 BONUSWILD:500 BALLOONS:300 LEMON:900 PLUM:900
    )");
    lines(9, R"(
        WILDS     30   all  WILDS
        STATUE    15   all  STATUE WILDS
        BALLOONS  8    all  BALLOONS WILDS
        PIGEON    4    all  PIGEON WILDS
        ICE       2    all  ICE WILDS
        CLOVER    1    all  CLOVER WILDS
        PLUM      0.6  all  PLUM WILDS
        LEMON     0.4  all  LEMON WILDS
    )");
    // The weights add up to 46, so night comes once in 46 times and each other set 15 times.
    add(FreeSpins{
        .When = "any=3 BONUS", .More = "none", .Reels = "morning:15 noon:15 evening:15 night:1", .ShareReels = true});
    // Coins count for each reel alone: two on the first and one on the second turn nothing yet.
    add(HeldWilds{.Wild = "BONUSWILD", .Symbols = "BONUSWILD", .PerReel = 3, .AreAtOnce = true});
    // Stops count from 0: BONUS is at 8, 16 and 5 on the three strips.
    presets("FOUNTAINS: 8 16 5, STATUES: 18 13 9 mega_win, BALLOONS: 11 4 12 super_win, PIGEONS: 5 10 2 big_win");
    tell("WILD", "Stands for any symbol on a line but fountains.");
    tell("BONUS",
         "Three fountains anywhere win 10 free spins, in which more coins fall into one of the reels or into all of "
         "them.");
    tell("BONUSWILD",
         "Coins are wild, too, and only fall in free spins. The third one on a reel turns all of it wild for those "
         "that are left.");
    returns(0.9267, 0xa83bc39072a93f4a);
}
