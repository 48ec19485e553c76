/*
 * Sets up one line and a fourth reel that holds factors instead of symbols. The three reels are
 * paid by the table first, and if WILD has a part in the win, the echo reel turns and multiplies
 * it. A win without WILD is paid as it is.
 */
#include "slots/engine/parts/Machine.h"

// One line in the mountains. Whoever wins with a yodeller hears the echo: the reel at the left turns, and multiplies.
MACHINE(Machine204, "Echo Valley Hut") {
    look({.Main = "#2a5a3c",
          .Accent = "#ffe4a0",
          .Buttons = "#c83a2c",
          .InfoButton = "#2a7ab0",
          .Paper = "#f6f2e4",
          .BackgroundMain = "#b8e0f8",
          .Symbols =
              "WILD yodeller; HUT hut; GOAT goat; GENTIAN gentian; SEVEN color=#c8322c; BAR3 color=#2a5a3c; BAR2 "
              "color=#2a5a3c; BAR1 color=#2a5a3c",
          .Music = "machine_music_meadow",
          .Tunes = "5 25"});
    oldTimer();
    symbols("WILD SEVEN HUT GOAT GENTIAN BAR3 BAR2 BAR1 BLANK");
    symbols("X2=2 X3=3 X4=4 X5=5 X7=7 X10=10 X12=12 X15=15 X20=20 X50=50");
    // The blank before the slash goes in front of each symbol, so a strip has 22 stops with the
    // symbols at the odd ones. WILD is the sixth symbol on the first strip and thus at stop 11,
    // counted from 0, as the presets have it.
    reels(R"(
          5 | BLANK:23? / GOAT:140 BAR3:200 SEVEN:80 GENTIAN:170 BAR2:220 WILD:36 BAR1:280 HUT:90 GENTIAN:152 BAR2:198
              BAR1:252
          5 | BLANK:23? / BAR1:280 BAR2:220 GENTIAN:156 BAR1:252 BAR3:200 HUT:82 GENTIAN:140 SEVEN:74 BAR2:198 GOAT:128
              WILD:34
          5 | BLANK:23? / BAR2:220 BAR1:280 HUT:76 BAR2:198 GENTIAN:142 BAR1:252 GOAT:118 WILD:30 BAR3:200 SEVEN:68
              GENTIAN:128
    )");
    // The weights add up to 79. X50 has 1 of them and X5 has 20, and the average factor is about
    // 6.7.
    reels("echo", R"(
          0 | X50:1 X20:3 X15:3 X12:5 X10:6 X7:7 X5:20 X4:14 X3:11 X2:9
    )");
    lines(1, R"(
        WILD     100  all  WILD
        SEVEN    77   all  SEVEN WILD
        HUT      50   all  HUT WILD
        GOAT     25   all  GOAT WILD
        GENTIAN  15   all  GENTIAN WILD
        BAR3     15   all  BAR3 WILD
        BAR2     6    all  BAR2 WILD
        BAR1     4    all  BAR1 WILD
        ANY BAR  1    all  BAR3 BAR2 BAR1 WILD
    )");
    // WILD BAR1 BAR1 pays 4, and with X5 it makes 20. The most is 100 times 50.
    add(SideReel{.Name = "Echo", .Reel = "echo", .IsAfterWins = true, .TurnedBy = "WILD"});
    add(Landings{.When = "any>=1 WILD on line"});
    add(Tips{.Says = "A YODELLER IN A WIN TURNS THE REEL THAT MULTIPLIES IT"});
    presets("WILD: 11 21 15 mega_win, ECHO: 1 21 13 super_win, SEVEN: 5 15 19 super_win, HUT: 15 11 5 super_win");
    tell("WILD",
         "The yodeller stands for any symbol on the line. If he is in a win, the reel at the left turns and multiplies "
         "it by 2 to 50.");
    returns(0.9280, 0xbd02b6c7d56dc97a);
}
