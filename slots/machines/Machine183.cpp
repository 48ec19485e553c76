/*
 * Sets up a one-line game with a side reel that either multiplies a win or, on FG, turns it into
 * free spins. FreeSpins has no trigger of its own here and is opened by that side reel. A second
 * side reel is there from the start but shows blanks until fromBet gives it real weights, together
 * with new strips, a leaner first side reel and lower prizes.
 */
#include "slots/engine/parts/Machine.h"

// One line of groceries, and a side reel whose numbers multiply what it wins. Big bets have another one beside it.
MACHINE(Machine183, "Grocer's Good Weight") {
    look({.Main = "#1f5a44",
          .Accent = "#ffe0a0",
          .Buttons = "#c8442c",
          .InfoButton = "#c8861c",
          .Paper = "#f4ead0",
          .BackgroundMain = "#ffe4b0",
          .FreeGameMain = "#b8e0ff",
          .Symbols = "MELON melon; FG basket; WILD wild color=#1f5a44; SEVEN color=#c8342c; BAR3 color=#1f5a44; BAR2 "
                     "color=#1f5a44; BAR1 color=#1f5a44",
          .Music = "machine_music_fiesta",
          .Tunes = "5 10 25"});
    oldTimer();
    symbols(R"(
        WILD SEVEN MELON CHERRY LEMON BAR3 BAR2 BAR1 BLANK
        FG* X2=2 X3=3 X4=4 X5=5 X8=8 X10=10 X20=20 X25=25
    )");
    reels(R"(
          3 | BLANK:42? / BAR1:291+ WILD:40 BAR2:160 MELON:90 BAR1:291+ SEVEN:60 BAR3:150 CHERRY:120 LEMON:150 BAR1:262+
              CHERRY:100
          3 | BLANK:42? / BAR2:180 WILD:36 BAR1:339+ SEVEN:60 BAR3:150 CHERRY:120 LEMON:150 MELON:80 BAR2:170
              CHERRY:90 BAR1:305+
          3 | BLANK:42? / BAR1:347+ WILD:32 BAR3:160 CHERRY:100 BAR2:190 MELON:70 LEMON:140 BAR2:170 SEVEN:50 BAR1:277+
              CHERRY:90
    )");
    // The weights add up to 149: FG has 20, the numbers 76 and the blanks 53.
    reels("side", R"(
          9 | BLANK:4 X5:6 BLANK:3 X3:10 BLANK:6 FG:10 BLANK:6 X4:8 BLANK:2 X2:15 BLANK:7 X10:2 BLANK:7 X5:6 BLANK:6
              FG:10 BLANK:5 X2:15 BLANK:2 X3:10 BLANK:5 X8:4
    )");
    reels("second-side", R"(
          0 | BLANK:1 X5:0 BLANK:0 X3:0 BLANK:0 X25:0 BLANK:0 X4:0 BLANK:0 X2:0 BLANK:0 X10:0 BLANK:0 X5:0 BLANK:0
              X20:0 BLANK:0 X2:0 BLANK:0 X3:0 BLANK:0 X8:0
    )");
    // A strip for the second side reel when the first one stops on FG. For small bets it repeats
    // the blank strip above.
    reels("beside-basket", R"(
          0 | = second-side 1
    )");
    lines(1, R"(
        WILD     500  all  WILD
        SEVEN    120  all  SEVEN WILD
        MELON    60  all  MELON WILD
        CHERRY   40  all  CHERRY WILD
        LEMON    20  all  LEMON WILD
        BAR3     15  all  BAR3 WILD
        BAR2     10  all  BAR2 WILD
        BAR1     1.8 all  BAR1 WILD
        ANY BAR  1.1 all  BAR3 BAR2 BAR1 WILD
    )");
    add(FreeSpins{.More = "none"});
    // It has no Name, so the default SideReel is what Beside and the FG preset refer to.
    add(SideReel{.Reel = "side", .Opener = "FG", .Opens = "FreeSpins*7"});
    // Without AddsTo the two reels multiply in turn: X5 and X4 make 20 times the win. HeldIn keeps
    // this reel's number through the free spins, so what it shows as they begin counts for the
    // whole round.
    add(SideReel{.Name = "SecondSideReel",
                 .Reel = "second-side",
                 .HeldIn = "FreeSpins",
                 .Beside = "SideReel",
                 .BesideReel = "beside-basket"});
    // FG needs a win to open free spins, so its preset uses the stops of the melon line as well.
    presets("SEVEN: 11 7 17 super_win, MELON: 7 15 11 big_win, WILD: 3 3 3 mega_win, FG: 7 15 11 SideReel=FG");
    tell("WILD", "Stands for any symbol on the line.");
    tell("FG", "In the middle of the side reel it brings 7 free spins if you win anything, also in free spins.");
    tell("X10",
         "A number in the middle of the side reel multiplies your win. From bets of 5,000 on, a second reel does so "
         "once more, and stays as it is in free spins.");
    returns(0.9288, 0xca0dac29a394057a);

    fromBet(5000);
    reels(R"(
          3 | BLANK:44? / BAR1:299+ WILD:40 BAR2:160 MELON:90 BAR1:299+ SEVEN:60 BAR3:150 CHERRY:120 LEMON:150 BAR1:269+
              CHERRY:100
          3 | BLANK:44? / BAR2:180 WILD:36 BAR1:351+ SEVEN:60 BAR3:150 CHERRY:120 LEMON:150 MELON:80 BAR2:170
              CHERRY:90 BAR1:315+
          3 | BLANK:44? / BAR1:359+ WILD:32 BAR3:160 CHERRY:100 BAR2:190 MELON:70 LEMON:140 BAR2:170 SEVEN:50 BAR1:287+
              CHERRY:90
    )");
    // FG has 16 of 178 here, down from 20 of 149, so free spins come less often for big bets,
    // where the second reel makes them worth more.
    reels("side", R"(
          9 | BLANK:8 X5:5 BLANK:4 X3:10 BLANK:10 FG:8 BLANK:10 X4:8 BLANK:7 X2:15 BLANK:10 X10:1 BLANK:10 X5:5
              BLANK:10 FG:8 BLANK:10 X2:15 BLANK:4 X3:10 BLANK:8 X8:2
    )");
    reels("second-side", R"(
          0 | BLANK:8 X5:5 BLANK:4 X3:12 BLANK:10 X25:1 BLANK:10 X4:8 BLANK:7 X2:15 BLANK:10 X10:2 BLANK:10 X5:8
              BLANK:10 X20:1 BLANK:10 X2:15 BLANK:4 X3:10 BLANK:8 X8:4
    )");
    // Blanks weigh nothing, so beside FG a number is certain, at least X2, and it then stays for
    // the free spins. X25 comes up 2 times in 70.
    reels("beside-basket", R"(
          0 | BLANK:0 X5:6 BLANK:0 X3:8 BLANK:0 X25:2 BLANK:0 X4:8 BLANK:0 X2:10 BLANK:0 X10:3 BLANK:0 X5:8 BLANK:0
              X20:2 BLANK:0 X2:10 BLANK:0 X3:8 BLANK:0 X8:5
    )");
    // Most prizes are about half of those for small bets, but cherries fall further, from 40 to
    // 15.
    lines(1, R"(
        WILD     250  all  WILD
        SEVEN    60  all  SEVEN WILD
        MELON    30  all  MELON WILD
        CHERRY   15   all  CHERRY WILD
        LEMON    10  all  LEMON WILD
        BAR3     8  all  BAR3 WILD
        BAR2     5  all  BAR2 WILD
        BAR1     1  all  BAR1 WILD
        ANY BAR  0.5  all  BAR3 BAR2 BAR1 WILD
    )");
    returns(0.9378, 0x76ffa49d44aa81d1);
}
