/*
 * Sets up a three-reel game with one line, in which the wild carries a factor of 2 and the symbols
 * on a winning line multiply what it pays. It adds no parts of its own, so strips, table and
 * factors decide the whole game.
 */
#include "slots/engine/parts/Machine.h"

// One line at the barber's, with poles for wilds: each one doubles.
MACHINE(Machine023, "Barberpole Sevens") {
    look({.Main = "#c8283a",
          .Accent = "#ffffff",
          .Buttons = "#2a5aa8",
          .InfoButton = "#3a9a9a",
          .Paper = "#f8f6f0",
          .BackgroundMain = "#d0ecf0",
          .Symbols = "POLE pole; H7 seven color=#c8283a; M7 seven color=#2a5aa8; COMB comb; BRUSH brush; BAR3 "
                     "color=#2a5aa8; BAR2 color=#2a5aa8; BAR1 color=#2a5aa8",
          .Music = "machine_music_classic",
          .Tunes = ">5 >10 25"});
    oldTimer();
    symbols("POLE=2 H7 M7 COMB BRUSH BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:35? / BAR1:294+ POLE:60 BAR2:160 H7:80 BRUSH:140 M7:100 BAR3:140 COMB:130 BAR2:160 BAR1:294+
              BRUSH:120
          3 | BLANK:35? / BAR2:170 POLE:50 BAR1:296+ M7:90 BAR3:140 COMB:120 BAR1:281+ H7:70 BRUSH:130 BAR2:160
              COMB:110
          3 | BLANK:35? / BRUSH:120 POLE:40 BAR1:296+ COMB:110 BAR2:170 H7:50 BAR3:140 M7:70 BAR1:281+ BRUSH:110
              BAR2:150
    )");
    // A line may fit several rows: H7 POLE H7 fits H7 with 100 and ANY 7 with 30. H7 with M7 and a
    // pole is left with ANY 7.
    lines(1, R"(
        POLES    500!  all  POLE
        H7       100   all  H7 POLE
        M7       70    all  M7 POLE
        ANY 7    30    all  H7 M7 POLE
        COMB     40    all  COMB POLE
        BRUSH    25    all  BRUSH POLE
        BAR3     25    all  BAR3 POLE
        BAR2     15    all  BAR2 POLE
        BAR1     4.7   all  BAR1 POLE
        ANY BAR  2.1   all  BAR3 BAR2 BAR1 POLE
    )");
    // One pole makes H7 pay 100 x 2 = 200, two make it 100 x 2 x 2 = 400.
    symbolsMultiply();
    // SEVENS is H7 on each reel, at stops 7, 15 and 11.
    presets("POLES: 3 3 3 mega_win, SEVENS: 7 15 11 super_win, COMB: 15 11 7 big_win");
    tell("POLE", "Stands for any symbol on the line and doubles the win. Two of them pay four times as much.");
    returns(0.9333, 0x064fa000b77591be);
}
