/*
 * Sets up one game in three versions by size of bet. The first part holds for the smallest bets,
 * and each fromBet changes some of it, while what isn't named again stays as it was. Two side
 * reels turn after wins and multiply them. As they come into play, the prizes on the line go down,
 * which keeps the return near the same level.
 */
#include "slots/engine/parts/Machine.h"

// One line of early deliveries. For bigger bets a doorstep beside the machine turns after each win, later two of them,
// and their numbers together multiply it.
MACHINE(Machine182, "Milkman's Extra Pint") {
    look({.Main = "#2a5a8a",
          .Accent = "#ffe8b0",
          .Buttons = "#d8582c",
          .InfoButton = "#3a8a5a",
          .Paper = "#f6f4ea",
          .BackgroundMain = "#f8c8a8",
          .Symbols =
              "WILD milkbottle; CART milkcart; CHURN churn; EGGS eggs; SEVEN color=#d8482c; BAR3 color=#2a5a8a; BAR2 "
              "color=#2a5a8a; BAR1 color=#2a5a8a",
          .Music = "machine_music_meadow",
          .Tunes = "5"});
    oldTimer();
    symbols("WILD SEVEN CART CHURN EGGS BAR3 BAR2 BAR1 BLANK X2=2 X3=3 X4=4 X5=5 X6=6 X8=8 X10=10 X20=20");
    reels(R"(
          3 | BLANK:14? / BAR1:290 SEVEN:90 EGGS:190 WILD:48 BAR1:260 BAR3:210 CART:110 BAR2:230 CHURN:150 EGGS:172
              BAR2:208
          9 | BLANK:14? / SEVEN:82 BAR2:230 BAR1:290 BAR3:210 BAR2:208 EGGS:174 BAR1:260 CHURN:138 EGGS:158 CART:102
              WILD:44
         15 | BLANK:14? / BAR3:210 CART:92 CHURN:126 BAR2:230 EGGS:160 BAR1:290 SEVEN:76 EGGS:144 WILD:40 BAR2:208
              BAR1:260
    )");
    // The blank has the whole weight, so below 1,000 this reel can't show a number and wins stay
    // as they are. The zeros still set the order of the symbols, which the version with real
    // weights keeps.
    reels("doorstep", R"(
          0 | BLANK:1 X5:0 BLANK:0 X3:0 BLANK:0 X8:0 BLANK:0 X2:0 BLANK:0 X4:0 BLANK:0 X6:0 BLANK:0 X2:0 BLANK:0 X10:0
    )");
    reels("second-doorstep", R"(
          0 | BLANK:1 X5:0 BLANK:0 X3:0 BLANK:0 X20:0 BLANK:0 X2:0 BLANK:0 X4:0 BLANK:0 X8:0 BLANK:0 X2:0 BLANK:0 X10:0
    )");
    lines(1, R"(
        WILD     600  all  WILD
        SEVEN    160  all  SEVEN WILD
        CART     100  all  CART WILD
        CHURN    60   all  CHURN WILD
        EGGS     30   all  EGGS WILD
        BAR3     20   all  BAR3 WILD
        BAR2     10   all  BAR2 WILD
        BAR1     4    all  BAR1 WILD
        ANY BAR  2    all  BAR3 BAR2 BAR1 WILD
    )");
    add(SideReel{.Name = "Doorstep", .Reel = "doorstep", .IsAfterWins = true});
    // AddsTo joins the two numbers before they multiply: X5 and X3 make 8 times the win, not 15.
    add(SideReel{.Name = "SecondDoorstep", .Reel = "second-doorstep", .IsAfterWins = true, .AddsTo = "Doorstep"});
    presets("WILD: 7 21 17 mega_win, SEVEN: 3 1 13 super_win, CART: 13 19 3 super_win, CHURN: 17 15 5 big_win");
    tell("WILD", "Stands for any symbol on the line.");
    tell("X5",
         "From bets of 1,000 on, the reel at the left turns after each win, and a number in its middle multiplies the "
         "win. From 25,000 on there are two, and their numbers add up.");
    returns(0.9328, 0xb54e91e017f46cd8);

    fromBet(1000);
    blanks(16);
    // The weights add up to 1,000, of which numbers have 200, so four wins in five aren't
    // multiplied. On average a win grows about 1.46 times.
    reels("doorstep", R"(
          0 | BLANK:110 X5:21 BLANK:85 X3:46 BLANK:122 X8:6 BLANK:120 X2:55 BLANK:61 X4:25 BLANK:112 X6:8 BLANK:90
              X2:35 BLANK:100 X10:4
    )");
    // Prizes are 0.7 times those of the smallest bets, such as 420 for 600, to make up for the
    // side reel.
    lines(1, R"(
        WILD     420  all  WILD
        SEVEN    112  all  SEVEN WILD
        CART     70   all  CART WILD
        CHURN    42   all  CHURN WILD
        EGGS     21   all  EGGS WILD
        BAR3     14   all  BAR3 WILD
        BAR2     7    all  BAR2 WILD
        BAR1     2.8  all  BAR1 WILD
        ANY BAR  1.4  all  BAR3 BAR2 BAR1 WILD
    )");
    returns(0.9227, 0xc2a12b4ba750455e);

    fromBet(25000);
    blanks(17);
    // Numbers have 209 of 1,000 here. The first doorstep keeps its weights from the version
    // before, and the two together multiply a win by about 2.08 on average, which is why the
    // prizes below are half of the first ones.
    reels("second-doorstep", R"(
          0 | BLANK:106 X5:21 BLANK:85 X3:50 BLANK:122 X20:6 BLANK:120 X2:55 BLANK:61 X4:25 BLANK:112 X8:8 BLANK:90
              X2:37 BLANK:95 X10:7
    )");
    lines(1, R"(
        WILD     300  all  WILD
        SEVEN    80   all  SEVEN WILD
        CART     50   all  CART WILD
        CHURN    30   all  CHURN WILD
        EGGS     15   all  EGGS WILD
        BAR3     10   all  BAR3 WILD
        BAR2     5    all  BAR2 WILD
        BAR1     2    all  BAR1 WILD
        ANY BAR  1    all  BAR3 BAR2 BAR1 WILD
    )");
    returns(0.9266, 0x92a8f6c2bd53d208);
}
