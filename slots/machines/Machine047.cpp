/*
 * Sets up a three-reel machine whose return rests on multiplying symbols. The strips carry five
 * placeholders, and a draw turns each one that lands into a 2X, 3X or 5X copy of its symbol. The
 * groups let plain and stamped copies meet in the same pay, and the numbers on the line are
 * multiplied together. Strips, pays and draws are tuned as one, so a change to any of them moves
 * the figure given to returns.
 */
#include "slots/engine/parts/Machine.h"

// One line of forms and stamps. Five symbols of each reel are stamped anew for each spin, with a number that
// multiplies.
MACHINE(Machine047, "Rubber Stamp Office") {
    look({.Main = "#4a5a2c",
          .Accent = "#ffe8a8",
          .Buttons = "#a83a3a",
          .InfoButton = "#2a5a8a",
          .Paper = "#faf4e0",
          .BackgroundMain = "#e0d8a8",
          .Symbols =
              "H7 seven color=#981420; M7 seven color=#2a5aa8; L7 seven color=#7ccc5a; BAR5 bar2 color=#8a4a1c; "
              "BAR bar color=#4a4a52; "
              "H7X2 stamped-seven color=#981420 name=2X; H7X3 stamped-seven color=#981420 name=3X; H7X5 "
              "stamped-seven color=#981420 name=5X; "
              "M7X2 stamped-seven color=#2a5aa8 name=2X; M7X3 stamped-seven color=#2a5aa8 name=3X; M7X5 "
              "stamped-seven color=#2a5aa8 name=5X; "
              "L7X2 stamped-seven color=#7ccc5a name=2X; L7X3 stamped-seven color=#7ccc5a name=3X; L7X5 "
              "stamped-seven color=#7ccc5a name=5X; "
              "BAR5X2 stamped-bars color=#8a4a1c name=2X; BAR5X3 stamped-bars color=#8a4a1c name=3X; BAR5X5 "
              "stamped-bars color=#8a4a1c name=5X; "
              "BARX2 stamped-bar color=#4a4a52 name=2X; BARX3 stamped-bar color=#4a4a52 name=3X; BARX5 "
              "stamped-bar color=#4a4a52 name=5X; "
              "H7X stamped-seven color=#981420; M7X stamped-seven color=#2a5aa8; L7X stamped-seven color=#7ccc5a; "
              "BAR5X stamped-bars color=#8a4a1c; BARX stamped-bar color=#4a4a52",
          .Music = "machine_music_clockwork",
          .Tunes = ">5 >15"});
    oldTimer();
    // The five names that end in a bare X are placeholders. They belong to no group and so match
    // no pay until a draw has replaced them.
    symbols(R"(
        H7 H7X2=2 H7X3=3 H7X5=5 M7 M7X2=2 M7X3=3 M7X5=5 L7 L7X2=2 L7X3=3 L7X5=5
        BAR5 BAR5X2=2 BAR5X3=3 BAR5X5=5 BAR BARX2=2 BARX3=3 BARX5=5 H7X M7X L7X BAR5X BARX BLANK
    )");
    group("HIGH", "H7 H7X2 H7X3 H7X5");
    group("MIDDLE", "M7 M7X2 M7X3 M7X5");
    group("LOW", "L7 L7X2 L7X3 L7X5");
    group("BARS5", "BAR5 BAR5X2 BAR5X3 BAR5X5");
    group("BARS", "BAR BARX2 BARX3 BARX5");
    group("STAMPED_M7", "M7X2 M7X3 M7X5");
    group("STAMPED_L7", "L7X2 L7X3 L7X5");
    reels(R"(
          1 | BLANK:36? / M7X:40 BAR:270 L7:110 BAR5X:70 M7:70 BARX:90 BAR5:220 L7X:50 BAR:270 H7X:20 H7:50
         21 | BLANK:36? / BAR:280 M7X:36 BAR5:220 L7:100 BAR5X:66 H7:46 BARX:90 M7:66 L7X:46 BAR:270 H7X:18
          9 | BLANK:36? / BARX:90 BAR:280 L7X:44 M7:60 H7X:16 BAR5:210 M7X:32 H7:40 L7:90 BAR5X:60 BAR:270
    )");
    lines(1, R"(
        H7       60   all  HIGH
        M7       25   all  MIDDLE
        L7       12   all  LOW
        ANY 7    3    all  HIGH MIDDLE LOW
        BAR5     6    all  BARS5
        BAR      3    all  BARS
        ANY BAR  1    all  BARS5 BARS
    )");
    symbolsMultiply();
    // The weights add up to 65, so the average stamp is (2*30 + 3*20 + 5*15) / 65 = 3. All five
    // draws share these weights, which makes a placeholder worth three plain symbols on average.
    add(DrawnSymbols{.Name = "HighStamps", .Places = "H7X", .Draws = "H7X2:30 H7X3:20 H7X5:15"});
    add(DrawnSymbols{.Name = "MiddleStamps", .Places = "M7X", .Draws = "M7X2:30 M7X3:20 M7X5:15"});
    add(DrawnSymbols{.Name = "LowStamps", .Places = "L7X", .Draws = "L7X2:30 L7X3:20 L7X5:15"});
    add(DrawnSymbols{.Name = "BarsStamps", .Places = "BAR5X", .Draws = "BAR5X2:30 BAR5X3:20 BAR5X5:15"});
    add(DrawnSymbols{.Name = "BarStamps", .Places = "BARX", .Draws = "BARX2:30 BARX3:20 BARX5:15"});
    // A great win isn't only one of the best sevens.
    add(Suspense{.After = "STAMPED_M7 MIDDLE, MIDDLE STAMPED_M7, STAMPED_L7 STAMPED_L7, L7X5 L7, L7 L7X5"});
    // Stops are counted from 0 with a blank before each symbol, so H7X, the tenth symbol of the
    // first reel, is stop 19. Moving a symbol on a strip means new numbers here.
    presets(
        "H7X: 19 21 9 mega_win, M7X: 1 3 13 mega_win, L7X: 15 17 5 mega_win, BAR5X: 7 9 19 super_win, BARX: 11 13 1 "
        "super_win, L7: 5 7 17 big_win");
    tell("H7X2 BAR5X3 BARX5", "Stamped symbols multiply your win by their numbers: three of 5X pay 125 times as much.");
    returns(0.9285, 0x0c7b5e970287e940);

    forOthers(1);
    // Gives each blank the weight 24 instead of 36. The wins keep their weights while the reels
    // get shorter, so the return climbs; 55 below lowers it in the same way.
    blanks(24);
    returns(1.1967, 0x762e3ed8b42dfa6f);

    forOthers(3);
    blanks(55);
    returns(0.6467, 0xf314089f60cb99f4);
}
