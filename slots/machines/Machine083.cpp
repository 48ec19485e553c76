/*
 * Describes a machine with one line, a wild that also pays by itself, and no blanks. SPADE does
 * the work of a blank: it is on the strips but in no row of the pays. So a line with a spade can
 * win only by its nickels.
 */
#include "slots/engine/parts/Machine.h"

// One line over three drums of tin signs. The nickel stands for any of them.
MACHINE(Machine083, "The Honest Nickel") {
    look({.Main = "#5a1410",
          .Accent = "#ffd98a",
          .Buttons = "#a02c22",
          .InfoButton = "#1f5a3c",
          .Paper = "#f2e2bc",
          .BackgroundMain = "#e8bc58",
          .Symbols = "NICKEL wild; SHOE horseshoe",
          .Music = "machine_music_saloon",
          .Tunes = ">3 10 25"});
    oldTimer();
    symbols("NICKEL BELL STAR SHOE HEART SPADE");
    reels(R"(
          8 | SPADE:145? HEART:100 BELL:80 SPADE:145? STAR:100 SHOE:100 SPADE:145? HEART:100 NICKEL:80 SPADE:145?
              SHOE:100 HEART:100 STAR:100 SPADE:145? BELL:80 HEART:100 SHOE:100 SPADE:145? STAR:100 HEART:100
          2 | HEART:100 SPADE:145? BELL:90 HEART:100 STAR:100 SPADE:145? SHOE:100 HEART:100 SPADE:145? NICKEL:70
              SPADE:145? STAR:100 HEART:100 SPADE:145? BELL:90 SHOE:100 HEART:100 STAR:100 SPADE:145? SHOE:100
         14 | STAR:100 SPADE:145? SHOE:100 HEART:100 SPADE:145? NICKEL:60 HEART:100 SPADE:145? STAR:100 SHOE:100
              SPADE:145? HEART:100 BELL:70 SPADE:145? BELL:70 HEART:100 SPADE:145? SHOE:100 HEART:100 SPADE:145?
    )");
    // The two last rows matter for lines with a SPADE. NICKEL NICKEL SPADE pays 5, but NICKEL
    // NICKEL HEART already makes HEART for 10. One nickel with STAR and SHOE makes LUCKY for 2,
    // and with two spades it pays 1, which is the bet given back.
    lines(1, R"(
        NICKEL  500  all    NICKEL
        BELL    100  all    BELL NICKEL
        STAR    40   all    STAR NICKEL
        SHOE    20   all    SHOE NICKEL
        HEART   10   all    HEART NICKEL
        LUCKY   2    all    BELL STAR SHOE HEART NICKEL
        2 WILD  5    any=2  NICKEL
        1 WILD  1    any=1  NICKEL
    )");
    add(Tips{.Says = "SPADES ARE BAD LUCK: EVEN THREE OF THEM WIN NOTHING"});
    // Stops count from 0: 8, 9 and 5 are the places of the NICKEL on the three strips.
    presets("NICKEL: 8 9 5 mega_win, BELL: 2 2 12 super_win, STAR: 4 4 0 big_win");
    tell("NICKEL", "On the line it stands for any symbol and pays by itself: even a single one gives your bet back.");
    tell("SPADE", "Brings bad luck: even three of them on the line win nothing.");
    returns(0.9323, 0x797c52bc003276fe);
}
