/*
 * Sets up a five-line machine without blanks, where a wild symbol both completes wins and
 * multiplies them. The weights belong to the stop on the middle row, and the rows above and below
 * show its neighbors. The second set of reels changes nothing but the weights of MAN.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of warm biscuits. A wild gingerbread man triples.
MACHINE(Machine049, "Ginger Snap Bakery") {
    look({.Main = "#1f7a78",
          .Accent = "#ffe0b0",
          .Buttons = "#c8602c",
          .InfoButton = "#a83a4a",
          .Paper = "#fbf0dc",
          .BackgroundMain = "#ffd8a8",
          .Symbols =
              "MAN ginger; PRETZEL pretzel; LOAF loaf; CAKE cake; ROLL roll; CHERRY color=#c8283c; LEMON color=#e0b02a",
          .Music = "machine_music_meadow",
          .Tunes = ">5 15"});
    oldTimer();
    symbols("MAN=3 PRETZEL LOAF CAKE ROLL CHERRY LEMON");
    // MAN has a small weight between heavy neighbors. On the first reel it stops in the middle
    // with 60 of 10620, but shows next to the middle whenever the CHERRY:800 before it or the
    // LEMON:900 after it stops there. Reordering a strip therefore changes the return even if all
    // weights stay.
    reels(R"(
          3 | LEMON:900 CHERRY:800 ROLL:700 LEMON:900 CAKE:500 CHERRY:800 MAN:60 LEMON:900 LOAF:400 ROLL:700
              CHERRY:800 PRETZEL:260 LEMON:900 CAKE:500 ROLL:700 CHERRY:800
          3 | PRETZEL:260 CHERRY:800 ROLL:700 LOAF:400 LEMON:900 MAN:54 CHERRY:800 CAKE:500 LEMON:900 ROLL:700
              CHERRY:800 LEMON:900 CHERRY:800 ROLL:700 CAKE:500 LEMON:900
          3 | LEMON:900 LOAF:400 ROLL:700 CHERRY:800 PRETZEL:260 LEMON:900 CAKE:500 ROLL:700 CHERRY:800 LEMON:900
              CHERRY:800 ROLL:700 LEMON:900 CAKE:500 CHERRY:800 MAN:46
    )");
    // The mark after 50 keeps three MAN at that pay; multiplied they would give 50 * 27 = 1350.
    // The other rows do multiply: CAKE MAN MAN pays 1.4 * 9 = 12.6.
    lines(5, R"(
        MAN      50!  all  MAN
        PRETZEL  5    all  PRETZEL MAN
        LOAF     3.4    all  LOAF MAN
        CAKE     1.4     all  CAKE MAN
        ROLL     0.6     all  ROLL MAN
        CHERRY   0.4   all  CHERRY MAN
        LEMON    0.2   all  LEMON MAN
    )");
    symbolsMultiply();
    presets("CAKE: 4 7 6");
    tell("MAN", "Stands for any symbol on a line and triples the win. Two of them pay nine times as much.");
    returns(0.9386, 0x648774ff49b35aa6);

    forOthers(1);
    // In the middle of the first reel MAN now comes with 814 of 11374, about 7 percent instead of
    // 0.6.
    reels(R"(
          3 | LEMON:900 CHERRY:800 ROLL:700 LEMON:900 CAKE:500 CHERRY:800 MAN:814? LEMON:900 LOAF:400 ROLL:700
              CHERRY:800 PRETZEL:260 LEMON:900 CAKE:500 ROLL:700 CHERRY:800
          3 | PRETZEL:260 CHERRY:800 ROLL:700 LOAF:400 LEMON:900 MAN:735? CHERRY:800 CAKE:500 LEMON:900 ROLL:700
              CHERRY:800 LEMON:900 CHERRY:800 ROLL:700 CAKE:500 LEMON:900
          3 | LEMON:900 LOAF:400 ROLL:700 CHERRY:800 PRETZEL:260 LEMON:900 CAKE:500 ROLL:700 CHERRY:800 LEMON:900
              CHERRY:800 ROLL:700 LEMON:900 CAKE:500 CHERRY:800 MAN:622?
    )");
    returns(1.2002, 0x13e049d5aefea927);
}
