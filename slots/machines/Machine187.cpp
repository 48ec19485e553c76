/*
 * Sets up a three-reel machine with nine lines, in which one symbol is both the substitute and the
 * multiplier, without free spins or jackpots.
 */
#include "slots/engine/parts/Machine.h"

// Nine lines of leather. The open hand pays five times, and two of them make everybody look.
MACHINE(Machine187, "Glovemaker's Five") {
    look({.Main = "#8a5a2c",
          .Accent = "#fff0c8",
          .Buttons = "#3a7a5a",
          .InfoButton = "#a83a3a",
          .Paper = "#f6ecd8",
          .BackgroundMain = "#e0c090",
          .Symbols = "WILD5X hand5; GLOVE glove; SPOOL spool color=#3a7a5a; BUTTON button color=#c8a05a; CLOVER "
                     "color=#3a7a3c; HEART heart color=#b83a3a; DIAMOND color=#3a5a8a",
          .Music = "machine_music_temple",
          .Tunes = "10"});
    oldTimer();
    // The number after = is the factor of the hand, which symbolsMultiply brings into the wins. A
    // GLOVE line of 15 becomes 75 with one hand, and 375 with two, as 5 × 5 = 25.
    symbols("WILD5X=5 GLOVE SPOOL BUTTON CLOVER HEART DIAMOND");
    // Most neighbours of a hand weigh 40 instead of 100, because a stop on them still shows the
    // hand in the row above or below. On the last strip the stops that show it weigh 40 + 8 + 40 =
    // 88.
    reels(R"(
          3 | DIAMOND:100 HEART:100 CLOVER:100 DIAMOND:100 BUTTON:100 HEART:100 GLOVE:60 DIAMOND:100 CLOVER:100
              SPOOL:90 HEART:100 DIAMOND:100 WILD5X:10 CLOVER:40 HEART:100 BUTTON:100 DIAMOND:100 CLOVER:100 SPOOL:90
              HEART:100
          3 | HEART:100 DIAMOND:100 SPOOL:90 CLOVER:100 HEART:100 DIAMOND:100 BUTTON:100 CLOVER:100 GLOVE:60
              DIAMOND:100 HEART:100 BUTTON:100 DIAMOND:40 WILD5X:10 HEART:40 CLOVER:100 DIAMOND:100 SPOOL:90 HEART:100
              CLOVER:100
          3 | CLOVER:100 DIAMOND:100 HEART:100 BUTTON:100 DIAMOND:100 CLOVER:100 HEART:100 SPOOL:90 DIAMOND:100
              HEART:40 WILD5X:8 CLOVER:40 DIAMOND:100 GLOVE:60 HEART:100 BUTTON:100 DIAMOND:100 CLOVER:100 HEART:100
              SPOOL:90
    )");
    lines(9, R"(
        HANDS    450!  all  WILD5X
        GLOVE    15    all  GLOVE WILD5X
        SPOOL    2.4   all  SPOOL WILD5X
        BUTTON   1.6   all  BUTTON WILD5X
        CLOVER   0.5   all  CLOVER WILD5X
        HEART    0.3   all  HEART WILD5X
        DIAMOND  0.2   all  DIAMOND WILD5X
    )");
    awaits("all WILD5X on lines");
    symbolsMultiply();
    presets("HANDS: 12 13 10 mega_win, GLOVE: 6 8 13 big_win");
    tell("WILD5X", "Stands for any symbol on a line and pays five times the win, and two pay it 25 times.");
    returns(0.9280, 0x9ac403e840ce9c61);
}
