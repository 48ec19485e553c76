/*
 * Sets up a one-line slot whose free spins are picked from a list instead of being drawn from the
 * strips. The strips and the pay table settle an ordinary spin. Now and then ListedStops starts a
 * run of two to six races, which FreeSpins plays under the title RACES with stops from the list.
 */
#include "slots/engine/parts/Machine.h"

// One line from the grandstand. Now and then a race begins: a few spins in a row that are chosen for what they win.
MACHINE(Machine039, "Grandstand Derby") {
    look({.Main = "#1f6a3a",
          .Accent = "#ffe48a",
          .Buttons = "#c83a2c",
          .InfoButton = "#2a5ab8",
          .Paper = "#f6f2dc",
          .BackgroundMain = "#a8dcf0",
          .FreeGameMain = "#ffd86a",
          .Symbols = "WILD rosette; CUP cup; HORSE horse; JOCKEY jockey; SHOE horseshoe color=#8a94a4; SEVEN "
                     "color=#c8342c; BAR3 color=#1f6a3a; BAR2 color=#1f6a3a; BAR1 color=#1f6a3a",
          .Music = "machine_music_fiesta",
          .FreeGameMusic = "machine_music_carnival",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD CUP HORSE SEVEN JOCKEY SHOE BAR3 BAR2 BAR1");
    // Each strip has 24 stops, counted from 0 to 23. The list and the presets below name these
    // places, so moving a symbol here changes what they show and win.
    reels(R"(
          1 | BAR3:100 WILD:30 BAR3:100 BAR1:180 BAR2:140 BAR2:140 JOCKEY:100 SHOE:120 SHOE:120 HORSE:70 BAR3:100
              SEVEN:80 BAR2:140 HORSE:70 BAR2:140 BAR2:140 BAR1:180 BAR1:180 WILD:30 JOCKEY:100 BAR3:100 BAR3:100
              SEVEN:80 CUP:60
          1 | BAR3:100 WILD:30 WILD:30 SHOE:120 BAR3:100 BAR2:140 BAR2:140 BAR1:180 BAR2:140 SHOE:120 BAR2:140
              SHOE:120 CUP:60 SEVEN:80 HORSE:70 JOCKEY:100 SEVEN:80 BAR1:180 SEVEN:80 JOCKEY:100 HORSE:70 BAR3:100
              SEVEN:80 JOCKEY:100
         15 | BAR2:140 WILD:30 HORSE:70 SHOE:120 BAR2:140 BAR1:180 BAR2:140 BAR1:180 BAR2:140 SEVEN:80 BAR3:100
              SEVEN:80 JOCKEY:100 BAR1:180 BAR3:100 WILD:30 BAR3:100 CUP:60 JOCKEY:100 SHOE:120 BAR1:180 BAR2:140
              SHOE:120 HORSE:70
    )");
    lines(1, R"(
        WILD     1000 all  WILD
        CUP      250  all  CUP WILD
        HORSE    100  all  HORSE WILD
        SEVEN    50   all  SEVEN WILD
        JOCKEY   25   all  JOCKEY WILD
        SHOE     15   all  SHOE WILD
        BAR3     15   all  BAR3 WILD
        BAR2     6    all  BAR2 WILD
        BAR1     4    all  BAR1 WILD
        ANY BAR  2    all  BAR3 BAR2 BAR1 WILD
    )");
    // There is no When, as no symbol sets off the races: ListedStops does.
    add(FreeSpins{.More = "none", .Title = "RACES"});
    // Three stops joined by dashes are one spin, reel by reel: 19-19-15 shows JOCKEY JOCKEY WILD
    // and pays 25, while 23-23-1 shows CUP JOCKEY WILD and pays nothing. With a chance of 1 in 75,
    // a run begins once in 75 spins on average. The weights of Count add up to 30 and give 79/30,
    // or about 2.6 races a run.
    add(ListedStops{.Stops = R"(
                        3: 2-1-14, 3: 1-2-15, 3: 0-0-14, 5: 1-1-15, 9: 1-20-15, 9: 20-1-10, 9: 20-1-16,
                        10: 2-21-10 1-20-1, 75: 2-21-10 1-20-1, 30: 10-1-16, 30: 1-16-15, 20: 1-0-1, 20: 10-0-14,
                        20: 20-21-10, 100: 19-19-15, 50: 1-16-1, 80: 18-1-12, 200: 22-2-11, 200: 15-5-6,
                        200: 12-10-21 8-11-22, 200: 18-15-12, 200: 17-7-5 11-18-11, 200: 5-8-21 12-6-8,
                        2000: 4-10-21 7-9-22 8-9-19 14-6-4 5-8-0, 5500: 1-20-5 7-1-6 5-6-15 1-6-20 20-10-6,
                        3000: 12-17-14, 3000: 16-8-5 18-5-4, 10200: 3-1-15 15-20-14 0-9-4 1-1-3,
                        12124: 15-4-4 18-5-20 16-4-7 14-7-5 16-5-19 21-6-21 12-7-4 17-4-5 21-21-20 5-20-9,
                        15500: 3-2-3 0-17-18 4-13-14 2-13-22 0-4-18 0-23-4 5-21-6 2-23-12 8-22-16 11-0-17,
                        16000: 0-2-4 1-17-17 9-12-15 18-21-22 21-5-5 8-21-8 13-13-15 9-13-15 17-21-5 3-3-15,
                        16000: 8-20-12 10-23-4 12-7-12 20-7-18 9-16-23 3-16-23 6-7-4 10-13-4 4-4-4 8-13-0,
                        15000: 23-23-1 7-14-5 13-4-13 4-13-4 12-5-11 9-17-13 14-17-18 8-17-4 9-13-13 4-7-2 23-17-13 14-7-18 3-12-17 23-22-17 19-21-4
                    )",
                    .Chance = 1.0 / 75,
                    .Count = "2:18 3:8 4:2 5:1 6:1"});
    // The stops of RACES show HORSE BAR2 JOCKEY, which wins nothing, so the preset has to switch
    // ListedStops to always to bring on a run.
    presets(
        "WILD: 1 1 1 mega_win, CUP: 23 12 17 mega_win, HORSE: 9 14 2 mega_win, SEVEN: 11 13 9 super_win, JOCKEY: 6 15 "
        "12 big_win, RACES: 9 10 18 ListedStops=always");
    tell("WILD", "Stands for any symbol on the line.");
    tell("HORSE", "Any spin may win you 2 to 6 races. They are spins that cost nothing and win more often.");
    returns(0.9235, 0xb778be42e070e779);
}
