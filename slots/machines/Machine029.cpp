/*
 * Sets up a one-line game in three versions that depend on the bet. The first part describes the
 * whole game; each fromBet then changes only the blanks, the number of games for which WILD holds
 * its reel, and the return. A longer hold is worth more to the player, and heavier blanks make up
 * for it, so the return stays close to 0.93.
 */
#include "slots/engine/parts/Machine.h"

// One line of washing. Whatever is pegged to it stays for the next spin, and for more of them at higher bets.
MACHINE(Machine029, "Clothespeg Line") {
    look({.Main = "#2a6aa8",
          .Accent = "#fff0a8",
          .Buttons = "#e0603a",
          .InfoButton = "#3a9a6a",
          .Paper = "#f8fbf6",
          .BackgroundMain = "#b8e4ff",
          .Symbols = "WILD peg; SHIRT shirt; DRESS dress; SOCKS socks; SEVEN color=#d8402c; BAR3 color=#2a6aa8; BAR2 "
                     "color=#2a6aa8; BAR1 color=#2a6aa8",
          .Music = "machine_music_meadow",
          .Tunes = "10"});
    oldTimer();
    symbols("WILD DRESS SEVEN SHIRT SOCKS BAR3 BAR2 BAR1 BLANK");
    // A blank comes before each symbol, so the preset 3 9 5 finds WILD on all three reels.
    reels(R"(
          3 | BLANK:21? / BAR1:300 WILD:52 SOCKS:196 BAR2:240 DRESS:92 BAR1:270 SHIRT:144 BAR3:210 SEVEN:104 SOCKS:156
              BAR2:220
          9 | BLANK:21? / BAR2:260 SOCKS:182 BAR1:300 SHIRT:130 WILD:46 BAR3:210 BAR2:220 SEVEN:92 SOCKS:156 DRESS:78
              BAR1:270
          5 | BLANK:21? / BAR1:280 SHIRT:116 WILD:42 BAR2:260 SOCKS:168 BAR3:210 DRESS:64 BAR1:270 SOCKS:144 SEVEN:78
              BAR2:220
    )");
    lines(1, R"(
        WILD     400  all  WILD
        DRESS    150  all  DRESS WILD
        SEVEN    100  all  SEVEN WILD
        SHIRT    50   all  SHIRT WILD
        SOCKS    20   all  SOCKS WILD
        BAR3     12   all  BAR3 WILD
        BAR2     6    all  BAR2 WILD
        BAR1     4    all  BAR1 WILD
        ANY BAR  2    all  BAR3 BAR2 BAR1 WILD
    )");
    awaits("all WILD on line");
    add(HeldReels{.Symbols = "WILD", .Games = 1});
    add(Greeting{.Symbols = "WILD", .Says = "WILDS ON THE LINE STAY"});
    presets("HOLD: 3 0 0, 2 HOLD: 3 9 0, WILD: 3 9 5 mega_win, DRESS: 9 19 13 mega_win, SEVEN: 17 15 19 super_win");
    tell("WILD",
         "Stands for any symbol on the line, and holds its reel there for your next spin: from bets of 5,000 on for "
         "two, from 50,000 on for three.");
    returns(0.9251, 0x64624e4131199e46);

    fromBet(5000);
    // The first reel has eleven blanks, so its weight grows from 2,215 to 2,402, and WILD, at 52,
    // falls from 2.35 to 2.16 percent of it.
    blanks(38);
    add(HeldReels{.Symbols = "WILD", .Games = 2});
    returns(0.9243, 0x30c628775052510d);

    // Both limits and the number of spins are also written out in the text for WILD, and have to
    // change together with it.
    fromBet(50000);
    blanks(57);
    add(HeldReels{.Symbols = "WILD", .Games = 3});
    returns(0.9300, 0x5558738884e7437e);
}
