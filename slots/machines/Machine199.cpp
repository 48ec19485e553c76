/*
 * Declares a three-reel machine with one line as data, including a bonus wheel. Line wins need all
 * three reels, cherries count anywhere, and the wheel has its own trigger on the line.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens and bars. Two or three cherries pay wherever they stand, and a WHEEL on the line turns the wheel.
MACHINE(Machine199, "Ferris Wheel Fever") {
    look({.Main = "#42064e",
          .Accent = "#ffe070",
          .Buttons = "#18a89c",
          .InfoButton = "#e06a1a",
          .BackgroundMain = "#ff3ca0",
          .Symbols = "JACKPOT cabin; H7 seven; BAR7 bar7; WHEEL ferris-wheel",
          .Wheel = "rose lamps #f01e8a #5a0a72 #12a090",
          .WheelGuests = "particle/spark flies",
          .Music = "machine_music_carnival"});
    symbols("BLANK JACKPOT H7 BAR1 BAR2 BAR3 BAR7 CHERRY WHEEL");
    // WHEEL stands only on the third strip, so the line shows one at most. No line win can come
    // with it, but two cherries on the other reels still can.
    reels(R"(
          1 | BLANK:10 JACKPOT:8 BLANK:10 BAR7:12 BLANK:2 CHERRY:2 BLANK:2 BAR3:7 BLANK:8 H7:14 BLANK:8
            BAR1:16 BLANK:4 BAR7:12 BLANK:4 BAR2:8 BLANK:4 BAR3:6 BLANK:8 H7:14 BLANK:8 BAR2:6
          1 | BLANK:10 JACKPOT:4 BLANK:10 BAR2:20 BLANK:4 BAR3:10 BLANK:8 H7:7 BLANK:8 BAR1:14 BLANK:4
            BAR7:10 BLANK:4 BAR3:10 BLANK:10 H7:7 BLANK:2 CHERRY:3 BLANK:2 BAR7:12 BLANK:4 BAR1:12
          9 | BLANK:20 JACKPOT:6 BLANK:20 BAR1:40 BLANK:8 BAR7:16 BLANK:8 BAR3:28 BLANK:20 WHEEL:3 BLANK:20
            BAR2:18 BLANK:4 CHERRY:8 BLANK:4 H7:16 BLANK:12 BAR2:18 BLANK:12 H7:10 BLANK:12 BAR7:16
    )");
    // Rows overlap, and the narrower one stands first: three BAR7 also fit ANY 7 and ANY BAR,
    // while BAR7 BAR7 H7 fits only ANY 7 at 15.
    lines(1, R"(
        JACKPOT  1000  all  JACKPOT
        H7       100   all  H7
        BAR 7    50    all  BAR7
        ANY 7    15    all  BAR7 H7
        BAR 3    15    all  BAR3
        BAR 2    10    all  BAR2
        BAR 1    5     all  BAR1
        ANY BAR  2     all  BAR7 BAR3 BAR2 BAR1
    )");
    // The counts are exact, so three cherries pay 250 and not another 25 for two of them.
    anywhere(R"(
        SCATTER x3  250  any=3  CHERRY
        SCATTER x2  25   any=2  CHERRY
    )");
    // Each wedge is a multiple of the bet and its weight. The 18 weights add up to 859, so 500
    // comes about once in 123 turns, and a turn pays about 28.9 bets on average.
    add(Wheel{.When = "any=1 WHEEL on line", .Wedges = R"(
                  500:7 10:80 30:30 15:80 50:25 20:80 100:15 40:50 25:75
                  150:10 15:80 30:30 80:12 25:60 40:35 10:80 50:30 5:80
              )"});
    add(Tips{.Says = "A WHEEL ON THE LINE TURNS THE GREAT ONE"});
    tell("WHEEL", "On the line it turns the wheel around the machine, which pays up to 500 times your bet.");
    returns(0.9372, 0xa680be0f2a326a66);
}
