/*
 * Sets up a one-line machine whose rules come in two sets, split by the size of the bet. What
 * stands before fromBet holds for smaller bets; what follows it gives bets from 1,000 on their own
 * sign, blanks, nudges and return. Symbols, strips and pays are shared, so a change to them moves
 * both returns.
 */
#include "slots/engine/parts/Machine.h"

// One line over the lawn. From a certain bet on, a ball that stops just behind a hoop of the third reel gets a second
// stroke, if it wins.
MACHINE(Machine055, "Croquet Lawn") {
    look({.Main = "#2a6a34",
          .Accent = "#fff0b8",
          .Buttons = "#c83a5a",
          .InfoButton = "#2a6ab8",
          .Paper = "#f8f6e4",
          .BackgroundMain = "#c8e8a8",
          .Symbols =
              "WILD hoop; BALL croquetball; MALLET croquet; LEMONADE lemonade; SEVEN color=#c8344a; ROSE rose; BAR3 "
              "color=#2a6a34; BAR2 color=#2a6a34; BAR1 color=#2a6a34",
          .Music = "machine_music_meadow",
          .Tunes = "5"});
    oldTimer();
    symbols("WILD MALLET SEVEN BALL LEMONADE ROSE BAR3 BAR2 BAR1 BLANK");
    // Reels one and two get a blank before each listed symbol, so their symbols lie on odd stops,
    // counted from 0. The third strip is written out in full, and the nudge places further down
    // are stop numbers on it: its wilds at 8 and 16 have bars two stops on, at 10 and 18.
    reels(R"(
          3 | BLANK:22? / BAR1:300 WILD:56 ROSE:210 BAR2:240 MALLET:98 BAR1:270 BALL:154 BAR3:210 SEVEN:112
              LEMONADE:182 BAR2:220
          5 | BLANK:22? / BAR2:260 LEMONADE:182 WILD:50 BAR1:300 BALL:140 BAR3:210 ROSE:196 SEVEN:98 BAR2:220
              MALLET:84 BAR1:270
          8 | ROSE:182 BLANK:22? BALL:126 BLANK:22? BAR3:200 BLANK:22? LEMONADE:168 BLANK:22? WILD:36 BLANK:22?
              BAR1:130 BLANK:22? SEVEN:84 BLANK:22? BAR2:220 BLANK:22? WILD:28 BLANK:22? BAR2:120 BLANK:22? MALLET:70
              BLANK:22?
    )");
    lines(1, R"(
        WILD      750  all  WILD
        MALLET    250  all  MALLET WILD
        SEVEN     150  all  SEVEN WILD
        BALL      75   all  BALL WILD
        LEMONADE  40   all  LEMONADE WILD
        ROSE      25   all  ROSE WILD
        BAR3      20   all  BAR3 WILD
        BAR2      10    all  BAR2 WILD
        BAR1      5    all  BAR1 WILD
        ANY BAR   3    all  BAR3 BAR2 BAR1 WILD
    )");
    add(PaidNudges{.Places = " | | ", .Back = 2, .AreForWins = true});
    add(BetSign{.Says = "Bet 1,000+ for a Second Stroke"});
    presets(
        "STROKE AT 1000+: 17 15 10, STROKE AFTER WIN AT 1000+: 15 11 18, WILD: 3 5 8 mega_win, MALLET: 9 19 20 "
        "mega_win, SEVEN: 17 15 12 super_win, BALL: 13 9 2 super_win");
    tell("WILD",
         "Stands for any symbol on the line. From bets of 1,000 on the third reel may get a second stroke: if it stops "
         "on a bar just past a hoop that would win, it rolls back to it.");
    returns(0.9319, 0x7d55847925ddf0b5);

    fromBet(1000);
    add(BetSign{.Says = "A Second Stroke is Yours"});
    // Blanks of 62 instead of 22 make wins rarer and so offset what the second strokes add. The
    // two returns end up only 0.0002 apart.
    blanks(62);
    // A win before the stroke is paid as well. Stops 15 11 18 show BAR3 BAR3 BAR2 and pay 3; then
    // reel three goes back two stops to the wild at 16, and BAR3 pays 20 more.
    add(PaidNudges{.Places = " | | 10 18", .Back = 2, .AreForWins = true});
    returns(0.9317, 0x517922ba0ac516db);
}
