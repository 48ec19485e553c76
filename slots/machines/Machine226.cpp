/*
 * Defines a game of one line on which some bars carry diamonds: BAR1U and BAR1D one each, BAR2U
 * and BAR2D two. Nudges first pull such a bar from beside the line onto it, and what then lies
 * there counts for the line pays and for the drums. The groups ONE and TWO let both rules treat a
 * diamond bar alike whichever way its arrow points.
 */
#include "slots/engine/parts/Machine.h"

// One line down in the mine. Bars with diamonds are pulled onto it, and three diamonds call the lift, which brings
// prizes from six floors. The more diamonds there are, the more it pays.
MACHINE(Machine226, "Diamond Lift Shaft") {
    look({.Main = "#2a4a6a",
          .Accent = "#9af0ff",
          .Buttons = "#c8702a",
          .InfoButton = "#5a6a7a",
          .Paper = "#e8ecec",
          .BackgroundMain = "#8ac8e8",
          .Symbols =
              "BAR1U up1; BAR1D down1; BAR2U up2; BAR2D down2; LAMP minelamp; PICK pickaxe; CART minecart; SEVEN "
              "color=#c84a2a; BAR1 color=#2a4a6a; BAR2 color=#2a4a6a",
          .Music = "machine_music_clockwork",
          .Tunes = "10 25"});
    oldTimer();
    symbols("SEVEN CART LAMP PICK BAR2 BAR1 BAR2U BAR2D BAR1U BAR1D BLANK");
    group("TWO", "BAR2U BAR2D");
    group("ONE", "BAR1U BAR1D");
    // Blanks are written out here, since the one from which a bar is pulled has its own weight of
    // 16. It precedes a U bar and follows a D bar. BAR1U on the first reel thus reaches the line
    // with 44 + 16 = 60.
    reels(R"(
          2 | PICK:190 BLANK:16 BAR1U:44 BLANK:20? BAR2:200 BLANK:20? SEVEN:90 BLANK:20? BAR1:288+ BLANK:20? CART:120
              BLANK:20? BAR2D:32 BLANK:16 PICK:170 BLANK:20? BAR1:252+ BLANK:20? LAMP:150 BLANK:20? BAR2:170 BLANK:20?
          2 | BAR1:277+ BLANK:20? BAR2D:32 BLANK:16 LAMP:140 BLANK:20? PICK:190 BLANK:20? BAR2:200 BLANK:20? SEVEN:80
              BLANK:20? BAR1:253+ BLANK:20? CART:110 BLANK:20? PICK:160 BLANK:16 BAR1U:44 BLANK:20? BAR2:180 BLANK:20?
         12 | BAR2:200 BLANK:16 BAR2U:32 BLANK:20? BAR1:278+ BLANK:20? LAMP:130 BLANK:20? CART:100 BLANK:20? PICK:180
              BLANK:20? BAR1D:44 BLANK:16 BAR2:190 BLANK:20? SEVEN:70 BLANK:20? BAR1:242+ BLANK:20? PICK:150 BLANK:20?
    )");
    // A diamond bar also counts as the plain bar of its kind. BAR1U, BAR2D and BAR2 pay 1.4 as ANY
    // BAR, and their three diamonds call the lift too.
    lines(1, R"(
        SEVEN         200  all    SEVEN
        CART          80   all    CART
        LAMP          40   all    LAMP
        TWO DIAMONDS  30   all    TWO
        PICK          20   all    PICK
        BAR2          12   all    BAR2 TWO
        BAR1          4.2  all    BAR1 ONE
        ANY BAR       1.4  all    BAR2 BAR1 TWO ONE
    )");
    add(Nudges{.Ups = "BAR1U BAR2U", .Downs = "BAR1D BAR2D"});
    // Two bars can be enough, as a double and a single make 3 diamonds. Each row is one floor, and
    // its weights add up to 100. With 4 diamonds and the floors 3, 2, 1X, 2, 3 and 10, the prizes
    // add up to 20 and are paid 2 + 1 = 3 times, which makes 60 bets.
    add(PrizeDrums{.When = "any>=2 TWO ONE on line",
                   .Drums = R"(
                       5:16 3:25 1X:5 2:46 10:8
                       5:17 3:22 1X:6 2:50 15:5
                       5:14 3:24 1X:8 2:50 20:4
                       10:14 3:23 1X:10 2:50 20:3
                       15:6 3:26 1X:12 2:55 25:1
                       25:13 5:35 100:1 10:50 50:1
                   )",
                   .Doubles = "TWO",
                   .TimesFor = "3:1 4:2 5:3 6:5"});
    // THREE DIAMONDS stops on blanks on purpose: stop 1 pulls up BAR1U from stop 2, and stop 3
    // pulls down BAR2D from stop 2 of the second reel.
    presets(
        "SIX DIAMONDS: 12 2 2 mini_game, FOUR DIAMONDS: 2 18 2 mini_game, THREE DIAMONDS: 1 3 5 mini_game, SEVEN: 6 "
        "10 16 mega_win, CART: 10 14 8 mega_win, LAMP: 18 4 6 super_win, PICK: 0 6 10 big_win");
    tell("BAR1U BAR2U",
         "Bars with diamonds have an arrow. One above or below a blank on the line is pulled onto it, if the arrow "
         "points there.");
    tell("BAR2U BAR2D",
         "Three diamonds or more on the line send the lift through six floors. Its prizes are added up, in bets, and "
         "paid once for 3 diamonds, 2, 3 or 5 times for 4, 5 or 6. Each 1X on a floor pays them once more.");
    returns(0.9269, 0x10c85f87d4ca674f);
}
