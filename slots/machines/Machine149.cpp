/*
 * Plays three different strips on nine single-symbol reels, and pays both lines and held calls. No
 * set of respin strips is declared: HoldAndRespin is given plain chances instead, with a separate
 * one for the hard cell. Its two extra prizes, for the full board and for the crosswise shape, are
 * stated again on the sign and in the texts.
 */
#include "slots/engine/parts/Machine.h"

// Nine drums of one symbol each. Calls that come in are held while the other lines of the switchboard spin again. One
// of them hardly ever gets through, so a full board is a great thing, and five calls that lie crosswise a small one.
MACHINE(Machine149, "Nine Line Switchboard") {
    look({.Main = "#3a3430",
          .Accent = "#ffd88a",
          .Buttons = "#b8442a",
          .InfoButton = "#3a7a8a",
          .Paper = "#efe6d0",
          .BackgroundMain = "#f0c890",
          .Symbols = "SCAT2 call; WILD operator; SEVEN color=#b8342a; PHONE phone; BELL color=#d8a02a; PLUG plug; BAR2 "
                     "color=#3a3430; BAR1 color=#3a3430",
          .Music = "machine_music_neon",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD SEVEN PHONE BELL PLUG BAR2 BAR1 BLANK SCAT2*");
    rows(1);
    // A row such as = 2 repeats the strip of that reel, so reels 4 to 9 have no weights of their
    // own. A change to reel 1 also changes reels 5 and 7.
    reels(R"(
          2 | BLANK:48? BAR1:70 BELL:40 BLANK:48? BAR2:52 PLUG:48 BLANK:20 SCAT2:11 SCAT2:11 SCAT2:11 BLANK:20 BAR1:60
              PHONE:26 BLANK:48? SEVEN:18 BAR2:44 WILD:14
          1 | BLANK:48? BAR2:56 PLUG:50 BLANK:48? WILD:12 BAR1:72 BLANK:20 SCAT2:10 SCAT2:10 SCAT2:10 BLANK:20 BELL:42
              BAR1:56 BLANK:48? PHONE:24 SEVEN:16 PLUG:30
         14 | BLANK:48? PHONE:28 BAR1:70 BLANK:48? PLUG:46 SEVEN:15 BLANK:20 SCAT2:10 SCAT2:10 SCAT2:10 BLANK:20
              BAR2:60 WILD:13 BLANK:48? BAR1:60 BELL:38 BAR2:36
         12 | = 2
          8 | = 1
          4 | = 3
          5 | = 1
         16 | = 2
         11 | = 3
    )");
    lines(9, R"(
        WILD     200  all  WILD
        SEVEN    50   all  SEVEN WILD
        PHONE    20   all  PHONE WILD
        BELL     8    all  BELL WILD
        PLUG     4    all  PLUG WILD
        BAR2     2    all  BAR2 WILD
        BAR1     1    all  BAR1 WILD
        ANY BAR  0.4  all  BAR2 BAR1 WILD
    )");
    add(ValuedCoins{.Coin = "SCAT2", .Values = "1:200 2:150 3:125 4:100 5:50 10:50 15:15 20:12 25:12"});
    // Shape lists cells from 1 to 9, three to a row, so 1 3 5 7 9 are the corners and the middle.
    add(HoldAndRespin{
        .Chance = "1 in 7", .HardCell = "1 in 1000", .FullPays = 1000, .Shape = "1 3 5 7 9", .ShapePays = 50});
    // Bets and MoreBets fill {0} and {1}, and must equal FullPays and ShapePays above.
    add(BetSign{.Says = "All Nine: {0}   Corners and Middle: {1}", .Bets = 1000, .MoreBets = 50});
    add(Tips{.Says = "THREE CALLS START RESPINS, AND THEN THEY PAY"});
    // Place 7 is SCAT2 on all three strips. CROSSWISE puts it in cells 1, 3, 5, 7 and 9, and FULL
    // BOARD in all nine.
    presets(
        "CASH_CHIP: 7 1 7 2 7 2 1 4 15 mini_game, CROSSWISE: 7 1 7 2 7 2 7 4 7 mini_game, FULL BOARD: 7 7 7 7 7 7 7 7 "
        "7, SEVEN: 14 15 5 5 0 15 5 0 11 super_win");
    tell("WILD", "The operator stands for any symbol on a line but calls.");
    tell("SCAT2",
         "Three calls or more are held, and the other reels spin again: three times, and three times anew after each "
         "call that joins them. Then all pay what is written on them.");
    tell("SCAT2", "Calls in all four corners and in the middle pay 50 bets more, and nine calls 1,000.");
    returns(0.9300, 0x084c9f237626ae19);
}
