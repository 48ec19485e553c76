/*
 * Sets up one line whose BELL, found on the middle reel alone, opens free spins and stays for
 * them. The spin that brings it is paid by the table, and the number of spins is drawn. The listed
 * stops for three reels have the bell in the middle already. As BELL pays 1 by itself and fits all
 * the other rows, each of these spins wins.
 */
#include "slots/engine/parts/Machine.h"

// One line at the fire station. The bell on the middle reel calls everybody out: it stays, and each spin wins.
MACHINE(Machine207, "Fire Brigade Bell") {
    look({.Main = "#a81c1c",
          .Accent = "#ffe08a",
          .Buttons = "#c8861c",
          .InfoButton = "#2a5a9a",
          .Paper = "#f8f0e0",
          .BackgroundMain = "#f0c0a0",
          .FreeGameMain = "#ff9a5a",
          .Symbols = "BELL firebell; CHIEF chief; ENGINE fireengine; HELMET helmet; SEVEN color=#c8201c; BAR3 "
                     "color=#2a3a5a; BAR2 color=#2a3a5a; BAR1 color=#2a3a5a",
          .Music = "machine_music_classic",
          .FreeGameMusic = "machine_music_carnival",
          .Tunes = "10"});
    oldTimer();
    symbols("BELL* CHIEF ENGINE SEVEN HELMET BAR3 BAR2 BAR1 BLANK");
    // The blank goes before each symbol, so BELL, the fifth symbol on its strip, is at stop 9,
    // counted from 0.
    reels(R"(
          3 | BLANK:15? / CHIEF:30 BAR2:240 BAR1:300 BAR3:180 BAR3:180 CHIEF:30 ENGINE:80 ENGINE:80 HELMET:110
              SEVEN:90 CHIEF:30
          9 | BLANK:15? / BAR1:300 SEVEN:90 HELMET:110 BAR2:240 BELL:24 ENGINE:80 BAR1:300 BAR3:180 CHIEF:30 BAR2:240
              HELMET:110
          5 | BLANK:15? / BAR3:180 BAR3:180 BAR3:180 CHIEF:30 BAR2:240 CHIEF:30 CHIEF:30 HELMET:110 ENGINE:80 BAR1:300
              SEVEN:90
    )");
    lines(1, R"(
        CHIEF    100  all    CHIEF BELL
        ENGINE   60   all    ENGINE BELL
        SEVEN    40   all    SEVEN BELL
        HELMET   20   all    HELMET BELL
        BAR3     12   all    BAR3 BELL
        BAR2     6    all    BAR2 BELL
        BAR1     4    all    BAR1 BELL
        ANY BAR  2    all    BAR3 BAR2 BAR1 BELL
        BELL     1    any=1  BELL
    )");
    // The weights add up to 50. Ten spins come once in 50 times, and the average is 3.
    add(FreeSpins{.When = "any=1 BELL on line",
                  .Drawn = "2:19 3:21 4:6 5:3 10:1",
                  .More = "none",
                  .Title = "SPINS",
                  .CountsUp = true});
    add(HeldRespins{.Symbols = "BELL", .In = "FreeSpins"});
    // Each entry is a weight, out of 800 in all, and a stop for each reel, with the bell's 9 in
    // the middle throughout. 1-9-7 is CHIEF BELL CHIEF, which pays 100 and has 2 of the 800.
    // 11-9-21 is CHIEF BELL SEVEN, which pays 1 and has 73. Moving a symbol on the strips changes
    // what the entries pay.
    add(ListedStops{.Stops = R"(
                        10: 1-9-1, 2: 1-9-7, 10: 1-9-5, 2: 1-9-13, 30: 1-9-15, 50: 3-9-3, 50: 3-9-5, 5: 3-9-7, 5: 3-9-9,
                        50: 3-9-21, 50: 5-9-3, 50: 5-9-7, 50: 5-9-9, 30: 5-9-13, 50: 5-9-21, 10: 7-9-1, 4: 7-9-5,
                        4: 7-9-7, 30: 7-9-9, 10: 7-9-13, 25: 9-9-1, 5: 9-9-3, 5: 9-9-7, 50: 9-9-19, 50: 9-9-15,
                        2: 11-9-7, 2: 11-9-13, 4: 11-9-17, 4: 11-9-11, 15: 11-9-3, 20: 11-9-19, 73: 11-9-21, 4: 21-9-11,
                        25: 21-9-3, 5: 21-9-17, 5: 21-9-13, 4: 21-9-7
                    )"});
    add(Tips{.Says = "A BELL ON THE LINE WINS FREE SPINS"});
    // The first one has blanks beside the bell, so it pays 1 by the last row.
    presets(
        "BELL: 0 9 0 free_game, ENGINE: 13 11 17 super_win, SEVEN: 19 3 21 super_win, HELMET: 17 5 15 big_win, CHIEF: "
        "1 17 7 mega_win");
    tell("BELL",
         "On the line it stands for any symbol, gives at least your bet back and wins 2 to 10 free spins. It stays for "
         "them, so each of them wins.");
    returns(0.9344, 0x1605c022329ee1c9);
}
