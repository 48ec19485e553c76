/*
 * Sets up a one-line slot with a climb for its bonus. The strips and the pay table settle the
 * line. A BONUS on it, which lies on the last strip alone, starts PrizeDrums, where each landing
 * draws either a prize, which ends the climb, or CLIMB, which leads to the next row.
 */
#include "slots/engine/parts/Machine.h"

// One line at the foot of the steeple. A ladder on it sends the steeplejack up: each of the six landings has a prize
// for him, or shows him the way to the next one, where the prizes are greater.
MACHINE(Machine036, "Steeplejack's Climb") {
    look({.Main = "#4a5a3a",
          .Accent = "#ffe8a0",
          .Buttons = "#b84a3a",
          .InfoButton = "#3a7aa0",
          .Paper = "#f2eedc",
          .BackgroundMain = "#a8dcf8",
          .Symbols = "BONUS climb; WEATHERCOCK weathercock; JACK steeplejack; TROWEL trowel; SEVEN color=#b83a2a; BAR3 "
                     "color=#4a5a3a; BAR2 color=#4a5a3a; BAR1 color=#4a5a3a",
          .Music = "machine_music_meadow",
          .Tunes = "5"});
    oldTimer();
    symbols("WEATHERCOCK JACK SEVEN TROWEL BAR3 BAR2 BAR1 BLANK BONUS*");
    reels(R"(
          9 | BLANK:68? / BAR2:230 TROWEL:170 BAR1:280 JACK:110 WEATHERCOCK:60 BAR3:180 TROWEL:130 BAR1:230 SEVEN:120
              BAR2:180 JACK:70
          3 | BLANK:68? / BAR1:270 WEATHERCOCK:54 BAR2:220 SEVEN:110 TROWEL:160 BAR1:240 BAR3:180 JACK:100 BAR2:190
              TROWEL:120 SEVEN:60
         11 | BLANK:68? / TROWEL:150 BAR1:260 JACK:90 BAR2:220 SEVEN:100 BONUS:34 BAR1:220 BAR3:170 WEATHERCOCK:46
              BAR2:180 TROWEL:110
    )");
    // No row for another symbol lists WEATHERCOCK, so it stands for nothing else. A BONUS on the
    // last reel rules out the rows of three, but one or two weathercocks beside it still fit
    // theirs.
    lines(1, R"(
        COCK            750  all    WEATHERCOCK
        JACK            200  all    JACK
        SEVEN           100  all    SEVEN
        BAR3            40   all    BAR3
        TROWEL          30   all    TROWEL
        BAR2            16   all    BAR2
        TWO COCKS       10   any=2  WEATHERCOCK
        BAR1            8    all    BAR1
        ANY BAR         3    all    BAR3 BAR2 BAR1
        ONE COCK        1    any=1  WEATHERCOCK
    )");
    // The weights give the odds of each landing: on the first, CLIMB has 5 of 7. All five climbs
    // together come to 5/7 x 5/12 x 3/10 x 2/13 x 1/10, so one in 728 reaches the top. The last
    // row has no CLIMB, so it must end with a prize.
    add(PrizeDrums{.When = "any=1 BONUS on line", .Drums = R"(
                       5:1 10:1 CLIMB:5
                       15:4 20:3 CLIMB:5
                       25:5 50:2 CLIMB:3
                       75:7 100:4 CLIMB:2
                       200:7 300:2 CLIMB:1
                       500:50 1000:10 2000:1
                   )"});
    add(Tips{.Says = "A LADDER ON THE LINE SENDS THE STEEPLEJACK UP"});
    presets(
        "CLIMB: 5 9 11 mini_game, COCKS: 9 3 17 mega_win, JACK: 7 15 5 mega_win, SEVEN: 17 7 9 super_win, TROWEL: 3 9 "
        "1 super_win");
    tell("WEATHERCOCK", "One or two weathercocks on the line win, too.");
    tell("BONUS",
         "On the line it sends the steeplejack up the tower beside the reels. Each landing has a prize for him, in "
         "bets, or lets him climb on to the next one.");
    returns(0.9300, 0x960133905433765d);
}
