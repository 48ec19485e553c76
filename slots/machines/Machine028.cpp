/*
 * Sets up a plain game of three reels and nine lines, with pays for three alike and no features
 * besides. WILD has a row of its own and is listed in each of the others, which is how it takes
 * the place of a remedy; a new row needs it as well.
 */
#include "slots/engine/parts/Machine.h"

// Nine lines of remedies. Each line has a bottle of its own, which lights up when it wins.
MACHINE(Machine028, "Apothecary's Nine") {
    look({.Main = "#1a5a4a",
          .Accent = "#e8ffd8",
          .Buttons = "#8a3a8a",
          .InfoButton = "#c8702a",
          .Paper = "#f4f2e4",
          .BackgroundMain = "#c0e0d0",
          .Symbols = "WILD wild color=#1a7a5a; MORTAR mortar; SNAKE potion color=#8ad860; PILLS potion color=#8a1c3a; "
                     "CLOVER color=#3a8a3c; PLUM color=#6a3a8a; LEMON color=#e0b02a",
          .Music = "machine_music_temple",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD MORTAR SNAKE PILLS CLOVER PLUM LEMON");
    // Each strip has sixteen stops, counted from 0, with one WILD and one MORTAR. Both get lighter
    // from reel to reel, MORTAR from 260 to 240 and 220. The preset 11 5 12 finds the mortars by
    // their stops, so a symbol put in before them shifts it.
    reels(R"(
          3 | LEMON:900 PLUM:800 CLOVER:700 LEMON:900 PILLS:500 PLUM:800 WILD:64? LEMON:900 SNAKE:400 CLOVER:700
              PLUM:800 MORTAR:260 LEMON:900 PILLS:500 CLOVER:700 PLUM:800
          3 | PLUM:800 LEMON:900 PILLS:500 CLOVER:700 LEMON:900 MORTAR:240 PLUM:800 CLOVER:700 WILD:57? LEMON:900
              PLUM:800 SNAKE:380 CLOVER:700 LEMON:900 PILLS:480 PLUM:800
          3 | CLOVER:700 PLUM:800 LEMON:900 SNAKE:360 CLOVER:700 PLUM:800 LEMON:900 WILD:51? PILLS:460 PLUM:800
              CLOVER:700 LEMON:900 MORTAR:220 PLUM:800 LEMON:900 PILLS:440
    )");
    lines(9, R"(
        WILD    60   all  WILD
        MORTAR  24   all  MORTAR WILD
        SNAKE   8    all  SNAKE WILD
        PILLS   4    all  PILLS WILD
        CLOVER  1.2  all  CLOVER WILD
        PLUM    0.6  all  PLUM WILD
        LEMON   0.4  all  LEMON WILD
    )");
    presets("MORTAR: 11 5 12 mega_win, SNAKE: 8 11 3 big_win");
    tell("WILD", "Stands for any remedy on a line.");
    returns(0.9299, 0xcac2530affe4c0ab);
}
