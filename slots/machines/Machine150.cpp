#include "slots/engine/parts/Machine.h"

// Nine lines in an orchard. A single cherry pays on each line it lies on, and notes count wherever they are.
MACHINE(Machine150, "Cherry Orchard Till") {
    look({.Main = "#8a1424",
          .Accent = "#ffe8a8",
          .Buttons = "#3a9a4a",
          .InfoButton = "#c8862a",
          .Paper = "#fbf6e0",
          .BackgroundMain = "#b8e0f0",
          .Symbols = "WILD ladder; MONEY note; JAM jam; PEAR pear; CHERRY color=#c8202c; SEVEN color=#c8202c; BELL "
                     "color=#d8a02a; PLUM color=#6a3a8a; LEMON color=#e0b81c; BAR1 color=#2a6a34",
          .Music = "machine_music_meadow",
          .Tunes = "2 10",
          .ShowsWinsAsOne = true});
    oldTimer();
    symbols("WILD MONEY SEVEN BELL JAM PLUM PEAR LEMON BAR1 CHERRY");
    // On each strip the three MONEY stand together next to WILD, so a single stop can fill a reel
    // with them. 9 NOTES uses the middle one of the three: places 12, 12 and 6.
    reels(R"(
          5 | LEMON:190 BAR1:180 PEAR:150 BELL:70 CHERRY:130 SEVEN:60 LEMON:180 JAM:120 BAR1:190
              PLUM:140 BELL:60 MONEY:19 MONEY:22 MONEY:19 WILD:44 LEMON:190 BAR1:170 JAM:110 LEMON:150
          6 | PEAR:190 PLUM:180 SEVEN:54 CHERRY:120 BELL:66 JAM:120 PLUM:180 PEAR:190 BAR1:110 PLUM:150
              WILD:40 MONEY:17 MONEY:19 MONEY:17 BELL:56 PEAR:190 JAM:110 PLUM:170 LEMON:110
          10 | PEAR:140 BAR1:190 LEMON:180 JAM:110 BELL:60 MONEY:15 MONEY:17 MONEY:15 WILD:36 BAR1:180
              LEMON:190 PEAR:100 SEVEN:50 CHERRY:110 BELL:50 LEMON:180 BAR1:170 PLUM:100
    )");
    // The cherry counts are exact, so a line meets one of those rows at most: two cherries pay 1,
    // not 1 and 0.1 together.
    lines(9, R"(
        CHERRY x3  4    any=3  CHERRY
        CHERRY x2  1    any=2  CHERRY
        CHERRY x1  0.1  any=1  CHERRY
        WILD       50   all    WILD
        SEVEN      16   all    SEVEN WILD
        MONEY      8    all    MONEY WILD
        BELL       4    all    BELL WILD
        JAM        3    all    JAM WILD
        PLUM       2    all    PLUM WILD
        PEAR       1    all    PEAR WILD
        LEMON      0.8  all    LEMON WILD
        BAR1       0.6  all    BAR1 WILD
    )");
    // A ladder counts as a note here: three MONEY and one WILD make four and pay 10.
    anywhere(R"(
        MONEY x9  750  any=9  MONEY WILD
        MONEY x8  300  any=8  MONEY WILD
        MONEY x7  150  any=7  MONEY WILD
        MONEY x6  75   any=6  MONEY WILD
        MONEY x5  25   any=5  MONEY WILD
        MONEY x4  10   any=4  MONEY WILD
    )");
    // Four is the lowest count that pays anywhere. Three on reels 1 and 2 need just one more from
    // reel 3.
    add(Landings{.When = "any>=3 MONEY WILD on reels 1 2, any>=4 MONEY WILD", .AreSure = true});
    add(Landings{.Name = "WholeWindow", .When = "any=9 MONEY WILD", .AreSure = true, .Sound = "money_stack"});
    presets("9 NOTES: 12 12 6 mega_win, SEVEN: 5 2 12 super_win, BELL: 10 4 4 big_win, CHERRIES: 4 3 13");
    tell("WILD", "The ladder stands for any symbol on a line but cherries.");
    tell("CHERRY",
         "One cherry on a line pays a tenth of your bet, two pay the whole bet, and three four times as much.");
    tell("MONEY", "Four notes or ladders anywhere pay 10 times your bet, and nine pay 750 times.");
    returns(0.9351, 0xb41f91b56d72cba3);
}
