/*
 * Sets up a machine of three reels and one line whose pays depend on the bet. What stands before
 * fromBet() goes on for big bets unless it is set again after it: the weights of the cheeses and
 * the pays are, while the groups, the order of the strips and the side reel carry on. Apart from
 * WILDX, a symbol ending in X pays like its plain twin, because both are in one group.
 */
#include "slots/engine/parts/Machine.h"

// One line at the dairy. Some of its symbols lie on a cheese. For big bets each cheese in a win turns the reel at the
// left, and the win is paid once for each of its numbers.
MACHINE(Machine217, "Doubling Dairy") {
    look(
        {.Main = "#2a7a4a",
         .Accent = "#fff0a0",
         .Buttons = "#d87a1c",
         .InfoButton = "#3a6ab8",
         .Paper = "#fbf6e2",
         .BackgroundMain = "#c8ecb0",
         .Symbols =
             "WILDX dairycow; H7X cheese-seven color=#c82a2a; L7X cheese-seven color=#2a6ab0; BAR3X cheese-bar3; BAR2X "
             "cheese-bar2; BAR1X cheese-bar; H7 seven color=#c82a2a; L7 seven color=#2a6ab0; BAR3 color=#2a7a4a; BAR2 "
             "color=#2a7a4a; BAR1 color=#2a7a4a",
         .Music = "machine_music_candy",
         .Tunes = "5 15"});
    oldTimer();
    symbols("WILDX H7X H7 L7X L7 BAR3X BAR3 BAR2X BAR2 BAR1X BAR1 BLANK");
    symbols("X2=2 X3=3 X4=4 X5=5 X8=8 X10=10 X15=15 X25=25");
    group("SEVENS", "H7 H7X");
    group("LOW", "L7 L7X");
    group("BARS3", "BAR3 BAR3X");
    group("BARS2", "BAR2 BAR2X");
    group("BARS1", "BAR1 BAR1X");
    // A blank lies before each symbol, so symbols have odd stops. WILDX is the fifth on the first
    // reel and lies at 2 x 4 + 1 = 9, as in the WILD preset.
    reels(R"(
          5 | BLANK:52? / BAR1X:200 BAR3:140 BAR2X:150 BAR2:180 WILDX:34 H7X:44 BAR3X:110 BAR1:260 H7:60 L7X:70 L7:90
          9 | BLANK:52? / L7:82 BAR2:166 L7X:64 WILDX:32 BAR2X:138 BAR3X:102 BAR1:260 BAR3:128 BAR1X:200 H7:56 H7X:40
         13 | BLANK:52? / BAR1:260 L7:76 BAR3:118 BAR3X:92 BAR2:152 H7:50 H7X:36 BAR1X:200 L7X:58 WILDX:28 BAR2X:126
    )");
    // With weight on the first stop alone, a draw by weight gives no other.
    reels("cheeses", R"(
          5 | X5:1 X3:0 X10:0 X4:0 X2:0 X25:0 X5:0 X3:0 X15:0 X2:0 X8:0
    )");
    lines(1, R"(
        WILD     1000 all  WILDX
        H7       150  all  SEVENS WILDX
        L7       75   all  LOW WILDX
        ANY 7    25   all  SEVENS LOW WILDX
        BAR3     30   all  BARS3 WILDX
        BAR2     15   all  BARS2 WILDX
        BAR1     8    all  BARS1 WILDX
        ANY BAR  3    all  BARS3 BARS2 BARS1 WILDX
    )");
    // BAR2X, BAR2 and BAR2X turn the reel twice. At the pay of 4 for big bets, X3 and X5 make that
    // 4 x (3 + 5) = 32.
    add(SideReel{.Name = "Cheeses",
                 .Reel = "cheeses",
                 .IsAfterWins = true,
                 .TurnedBy = "WILDX H7X L7X BAR3X BAR2X BAR1X",
                 .TurnsForEach = true});
    presets(
        "WILD: 9 7 19 mega_win, 3 CHEESES: 11 21 13 mega_win, 2 CHEESES: 5 3 21 super_win, 1 CHEESE: 15 13 15 big_win, "
        "H7: 17 19 11 mega_win, L7: 21 1 3 super_win");
    tell("WILDX", "Stands for any symbol on the line.");
    tell("WILDX H7X BAR3X",
         "From bets of 5,000 on, each cow and each cheese in a win turns the reel at the left. Your win is multiplied "
         "by the sum of its numbers.");
    returns(0.9346, 0x104a3e065695a335);

    fromBet(5000);
    blanks(83);
    // The order is that of the strip above. The weights sum to 70 and the average number is 290 /
    // 70, about 4.1, which the lower pays below have to allow for.
    reels("cheeses", R"(
          5 | X5:5 X3:9 X10:3 X4:8 X2:15 X25:1 X5:5 X3:10 X15:2 X2:10 X8:2
    )");
    lines(1, R"(
        WILD     100  all  WILDX
        H7       25   all  SEVENS WILDX
        L7       15   all  LOW WILDX
        ANY 7    5    all  SEVENS LOW WILDX
        BAR3     6    all  BARS3 WILDX
        BAR2     4    all  BARS2 WILDX
        BAR1     2    all  BARS1 WILDX
        ANY BAR  1    all  BARS3 BARS2 BARS1 WILDX
    )");
    returns(0.9295, 0xc008d6423b23a9cf);
}
