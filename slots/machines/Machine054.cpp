/*
 * Sets up a three-reel fair machine that pays in two separate ways: the five lines read cells in
 * their places, while ducks are counted over the whole window of nine cells. The strips decide
 * both, since the stop drawn for a reel is its middle cell and brings its two neighbours into
 * view.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of prizes at the fair. Five tin ducks and more win wherever they are hit.
MACHINE(Machine054, "Tin Duck Gallery") {
    look({.Main = "#1f5ab0",
          .Accent = "#ffe84a",
          .Buttons = "#e03a2c",
          .InfoButton = "#2a9a5a",
          .Paper = "#fff6dc",
          .BackgroundMain = "#ffe090",
          .Symbols = "DUCK duck; WILD wild color=#1f5ab0; BEAR bear; BALL ball; STAR color=#e0a02a; CHERRY "
                     "color=#d02a3c; LEMON color=#e8b82a",
          .Music = "machine_music_carnival",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD DUCK* BEAR BALL STAR CHERRY LEMON");
    // Each strip has its ducks in one block of three. With stops counted from 0, stop 4 shows
    // three of them, 3 and 5 show two, 2 and 6 show one. Splitting a block changes the chance of
    // every duck prize.
    reels(R"(
          3 | LEMON:900 STAR:600 CHERRY:800 DUCK:70 DUCK:70 DUCK:70 LEMON:900 BALL:500 CHERRY:800 WILD:120 STAR:600
              LEMON:900 BEAR:300 CHERRY:800 BALL:500 LEMON:900 STAR:600
          3 | CHERRY:800 BALL:500 LEMON:900 DUCK:70 DUCK:70 DUCK:70 STAR:600 CHERRY:800 LEMON:900 WILD:110 BALL:500
              CHERRY:800 STAR:600 BEAR:280 LEMON:900 CHERRY:800 STAR:600
          3 | STAR:600 LEMON:900 CHERRY:800 DUCK:70 DUCK:70 DUCK:70 BALL:500 LEMON:900 STAR:600 WILD:100 CHERRY:800
              LEMON:900 BEAR:260 STAR:600 BALL:450 CHERRY:800 LEMON:900
    )");
    lines(5, R"(
        WILD    100  all  WILD
        BEAR    25   all  BEAR WILD
        BALL    6    all  BALL WILD
        STAR    3    all  STAR WILD
        CHERRY  0.8    all  CHERRY WILD
        LEMON   0.4  all  LEMON WILD
    )");
    // Each rule asks for an exact count, so no two of them match at once. Stops 4 4 3 show 3, 3
    // and 2 ducks, which makes eight and pays 50.
    anywhere(R"(
        DUCKS x9  200  any=9  DUCK
        DUCKS x8  50   any=8  DUCK
        DUCKS x7  5    any=7  DUCK
        DUCKS x6  2    any=6  DUCK
        DUCKS x5  0.6  any=5  DUCK
    )");
    presets("9 DUCKS: 4 4 4 mega_win, 8 DUCKS: 4 4 3 super_win, BEAR: 12 13 12 big_win");
    tell("WILD", "Stands for any prize on a line.");
    tell("DUCK", "Five ducks anywhere pay, nine of them 200 times your bet.");
    returns(0.9300, 0xfad203d737dc002d);
}
