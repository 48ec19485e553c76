/*
 * Sets up a three-reel game as data: strips, pays for its single line, pays for cherries in full
 * view, then effects and texts. Later settings use the symbol names declared first.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens in four colours, and cherries that pay wherever they show. The one wild, on the middle reel, pays
// a win a hundred times.
MACHINE(Machine124, "Balloon Meadow Hundred") {
    look({.Main = "#4a2a90",
          .Accent = "#fff0c0",
          .Buttons = "#e86a18",
          .InfoButton = "#7a4ad8",
          .BackgroundMain = "#ffc890",
          .Symbols = "* ink=#2a1050",
          .Music = "machine_music_meadow",
          .Tunes = "1 5 15"});
    symbols("WILD100X=100 A7 B7 C7 D7 CHERRY BLANK");
    reels(R"(
          5 | BLANK D7:10 BLANK:6 B7:8 BLANK:8 A7:5 BLANK:10 C7:10 BLANK:8 D7:12 BLANK CHERRY BLANK A7:6
              BLANK:8 C7:10 BLANK:8 A7:6 BLANK:8 B7:9 BLANK CHERRY:2
          9 | BLANK:2 B7:8 BLANK:5 C7:12 BLANK:10 A7:5 BLANK:10 B7:10 BLANK:12 WILD100X:2 BLANK:12 D7:15
              BLANK:4 C7:13 BLANK:5 B7:8 BLANK:5 D7:15 BLANK:10 A7:6 BLANK:2 CHERRY:2
          1 | BLANK A7:5 BLANK:10 B7:9 BLANK:5 C7:15 BLANK:10 A7:4 BLANK:15 D7:15 BLANK CHERRY:2 BLANK B7:8
              BLANK:10 A7:5 BLANK:10 D7:15 BLANK:5 C7:13 BLANK CHERRY
    )");
    lines(1, R"(
        A7    10   all  A7 WILD100X
        B7    6    all  B7 WILD100X
        C7    4    all  C7 WILD100X
        D7    2    all  D7 WILD100X
        ANY7  0.5  all  A7 B7 C7 D7 WILD100X
    )");
    // WILD100X is in none of these rows, so it doesn't stand for a cherry.
    anywhere(R"(
        CHERRY x3  50  any=3  CHERRY
        CHERRY x2  10  any=2  CHERRY
        CHERRY x1  2   any=1  CHERRY
    )");
    // A7 WILD100X A7 turns 10 into 1000, and mixed sevens around the wild turn 0.5 into 50.
    symbolsMultiply();
    add(Landings{.When = "any>=1 WILD100X on line"});
    // Stops count strip entries from 0: 5 8 1 shows A7, the BLANK just before WILD100X, and A7.
    // Adding or removing a strip entry shifts those after it, so these need renumbering.
    add(NearMisses{.Chance = 0.1, .Stops = R"(
        5 8 1, 5 8 2, 3 8 3, 3 8 4, 17 10 6, 13 10 7, 16 10 8, 19 10 13, 19 8 14, 5 9 2, 13 9 6, 17 9 8, 19 9 14
        3 9 2, 3 9 4, 15 9 14, 1 9 18
    )"});
    add(Tips{.Says = "EVERY CHERRY IN FULL VIEW PAYS"});
    // These texts repeat numbers from the tables above and have to change with them.
    tell("WILD100X", "Stands for any seven on the line and pays sevens 100 times.");
    tell("CHERRY", "Pays in full view: one twice your bet, two 10 times and three 50 times.");
    returns(0.9355, 0xb9a2e5e632bda642);
}
