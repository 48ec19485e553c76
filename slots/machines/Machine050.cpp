/*
 * Sets up a five-line machine with a plain wild and no multipliers, so its return comes from
 * strips and pays alone.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of flowers. Roses are rare and dear.
MACHINE(Machine050, "Florist's Handcart") {
    look({.Main = "#3a7a3c",
          .Accent = "#ffe0f0",
          .Buttons = "#a84a98",
          .InfoButton = "#e08a2c",
          .Paper = "#fbf6ec",
          .BackgroundMain = "#e8c8f0",
          .Symbols = "WILD wild color=#8a4ab0; ROSE rose; TULIP tulip; DAISY daisy color=#f4f0e4; VIOLET daisy "
                     "color=#8a5ac8; POPPY daisy color=#e0462c; CLOVER color=#3a8a3c",
          .Music = "machine_music_blossom",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD ROSE TULIP DAISY VIOLET POPPY CLOVER");
    // WILD and ROSE are light but stand between symbols of 800 and 900. On the first reel they
    // take the middle with 210 of 10510, and the row on one side of it with 1800. Most rose wins
    // thus fall off the middle row, and a lighter neighbor would make them rarer.
    reels(R"(
          3 | CLOVER:900 POPPY:800 VIOLET:700 CLOVER:900 DAISY:500 POPPY:800 WILD:100 CLOVER:900 TULIP:400 VIOLET:700
              POPPY:800 ROSE:110 CLOVER:900 DAISY:500 VIOLET:700 POPPY:800
          3 | ROSE:99 POPPY:800 VIOLET:700 TULIP:400 CLOVER:900 WILD:90 POPPY:800 DAISY:500 CLOVER:900 VIOLET:700
              POPPY:800 CLOVER:900 POPPY:800 VIOLET:700 DAISY:500 CLOVER:900
          3 | CLOVER:900 TULIP:400 VIOLET:700 POPPY:800 ROSE:85 CLOVER:900 DAISY:500 VIOLET:700 POPPY:800 CLOVER:900
              POPPY:800 VIOLET:700 CLOVER:900 DAISY:500 POPPY:800 WILD:78
    )");
    // WILD has no row of its own. Three of them fit all six rows and take the best, 62.
    lines(5, R"(
        ROSE    62  all  ROSE WILD
        TULIP   6   all  TULIP WILD
        DAISY   2    all  DAISY WILD
        VIOLET  1    all  VIOLET WILD
        POPPY   0.6  all  POPPY WILD
        CLOVER  0.4    all  CLOVER WILD
    )");
    // Stops count from 0: DAISY is the fifth symbol of the first reel, the eighth of the second
    // and the seventh of the third.
    presets("DAISY: 4 7 6");
    tell("WILD", "Stands for any symbol on a line.");
    returns(0.9348, 0x56fd2c930031dfbd);
}
