/*
 * Sets up a one-line game in which wilds hold their reels for respins, and in which two side reels
 * multiply wins at bigger bets. The rules and texts are added once, in the first part; the two
 * fromBet parts then change blanks, side reels and prizes, and anything they leave alone carries
 * over. For the smallest bets both side reels are present but blank.
 */
#include "slots/engine/parts/Machine.h"

// One line of tea. Wilds hold their reels while the others turn again, and bigger bets have two scales beside them
// whose numbers together multiply each win.
MACHINE(Machine184, "Tea Merchant's Scales") {
    look({.Main = "#1c5a3c",
          .Accent = "#ffdc90",
          .Buttons = "#c83a2c",
          .InfoButton = "#b8801c",
          .Paper = "#f6f0d8",
          .BackgroundMain = "#f0d098",
          .Symbols =
              "WILD teapot; CADDY caddy; CUP teacup; LEAF tealeaf; SEVEN color=#c83a2c; BAR3 color=#1c5a3c; BAR2 "
              "color=#1c5a3c; BAR1 color=#1c5a3c",
          .Music = "machine_music_blossom",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD SEVEN CADDY CUP LEAF BAR3 BAR2 BAR1 BLANK X2=2 X3=3 X4=4 X5=5 X6=6 X8=8 X10=10 X20=20");
    reels(R"(
          3 | BLANK:25? / BAR1:300 WILD:52 LEAF:196 BAR2:240 SEVEN:92 BAR1:270 CUP:144 BAR3:210 CADDY:104 LEAF:156
              BAR2:220
          9 | BLANK:25? / BAR2:260 LEAF:182 BAR1:300 CUP:130 WILD:46 BAR3:210 BAR2:220 CADDY:92 LEAF:156 SEVEN:78
              BAR1:270
          5 | BLANK:25? / BAR1:280 CUP:116 WILD:42 BAR2:260 LEAF:168 BAR3:210 SEVEN:64 BAR1:270 LEAF:144 CADDY:78
              BAR2:220
    )");
    // A single weight on the blank means that this scale never shows a number below 1,000. The
    // second one is kept blank in the same way until 25,000.
    reels("scale", R"(
          0 | BLANK:1 X5:0 BLANK:0 X3:0 BLANK:0 X8:0 BLANK:0 X2:0 BLANK:0 X4:0 BLANK:0 X6:0 BLANK:0 X2:0 BLANK:0 X10:0
    )");
    reels("second-scale", R"(
          0 | BLANK:1 X5:0 BLANK:0 X3:0 BLANK:0 X20:0 BLANK:0 X2:0 BLANK:0 X4:0 BLANK:0 X8:0 BLANK:0 X2:0 BLANK:0
              X10:0
    )");
    lines(1, R"(
        WILD     400  all  WILD
        SEVEN    100 all  SEVEN WILD
        CADDY    80  all  CADDY WILD
        CUP      40  all  CUP WILD
        LEAF     20  all  LEAF WILD
        BAR3     10  all  BAR3 WILD
        BAR2     6  all  BAR2 WILD
        BAR1     4  all  BAR1 WILD
        ANY BAR  2  all  BAR3 BAR2 BAR1 WILD
    )");
    // Each respin needs another wild, so three reels allow two at most: a wild on the first reel
    // holds it, a second one earns another turn, and a third leaves nothing to turn.
    add(HeldRespins{.Symbols = "WILD"});
    add(Landings{.When = "any>=1 WILD on line"});
    add(SideReel{.Name = "Scale", .Reel = "scale", .IsAfterWins = true});
    // The scales add up before they multiply: X4 and X20 make 24 times the win. If one shows a
    // blank, the number on the other counts alone.
    add(SideReel{.Name = "SecondScale", .Reel = "second-scale", .IsAfterWins = true, .AddsTo = "Scale"});
    // The first three presets go through the stages of the respins, with wilds at stop 3, then 3
    // and 9, then 3, 9 and 5.
    presets(
        "RESPIN: 3 1 1, 2 WILD: 3 9 1, WILD: 3 9 5 mega_win, SEVEN: 9 19 13 super_win, CADDY: 17 15 19 super_win, CUP: "
        "13 7 3 big_win");
    tell("WILD",
         "On the line it stands for any symbol and holds its reel while the others turn again, as long as each spin "
         "adds another one.");
    tell("X5",
         "From bets of 1,000 on, the reel at the left turns after each win, and a number in its middle multiplies the "
         "win. From 25,000 on there are two, and their numbers add up.");
    returns(0.9325, 0x8a8b19a7d823be5f);

    fromBet(1000);
    // Heavier blanks, 26 instead of 25, make wins on the line slightly rarer, as a counterweight
    // to the scale.
    blanks(26);
    reels("scale", R"(
          0 | BLANK:110 X5:21 BLANK:85 X3:46 BLANK:122 X8:6 BLANK:120 X2:55 BLANK:61 X4:25 BLANK:112 X6:8 BLANK:90
              X2:35 BLANK:100 X10:4
    )");
    // Each prize is 0.7 times that of the smallest bets, for example 2.8 for BAR1 instead of 4. A
    // change to one table has to be carried over to the other two to keep the proportions.
    lines(1, R"(
        WILD     280  all  WILD
        SEVEN    70  all  SEVEN WILD
        CADDY    56  all  CADDY WILD
        CUP      28  all  CUP WILD
        LEAF     14 all  LEAF WILD
        BAR3     7  all  BAR3 WILD
        BAR2     4.2  all  BAR2 WILD
        BAR1     2.8  all  BAR1 WILD
        ANY BAR  1.4  all  BAR3 BAR2 BAR1 WILD
    )");
    returns(0.9380, 0x6fa4291147eac80f);

    fromBet(25000);
    blanks(28);
    // Of 1,000, X20 has 6 and X10 has 7. The first scale isn't repeated because its weights from
    // 1,000 on still hold.
    reels("second-scale", R"(
          0 | BLANK:106 X5:21 BLANK:85 X3:50 BLANK:122 X20:6 BLANK:120 X2:55 BLANK:61 X4:25 BLANK:112 X8:8 BLANK:90
              X2:37 BLANK:95 X10:7
    )");
    // Half the prizes of the first table, since with two scales more than a third of the wins are
    // multiplied.
    lines(1, R"(
        WILD     200  all  WILD
        SEVEN    50  all  SEVEN WILD
        CADDY    40  all  CADDY WILD
        CUP      20  all  CUP WILD
        LEAF     10 all  LEAF WILD
        BAR3     5  all  BAR3 WILD
        BAR2     3  all  BAR2 WILD
        BAR1     2  all  BAR1 WILD
        ANY BAR  1  all  BAR3 BAR2 BAR1 WILD
    )");
    returns(0.9295, 0xf60bba6b06072779);
}
