/*
 * Sets up one line that is paid by its table alone, with no features added. TICKET is in all of
 * the rows: it completes threes of the other symbols, and has pays of its own for three, two and
 * one. Its weight falls from reel to reel, from 100 to 90 and 78.
 */
#include "slots/engine/parts/Machine.h"

// One line through the night. The golden ticket rides with everybody, and even one gives your bet back.
MACHINE(Machine205, "Last Tram Home") {
    look({.Main = "#b87a14",
          .Accent = "#fff0c0",
          .Buttons = "#2a5a8a",
          .InfoButton = "#a83a2a",
          .Paper = "#f6eeda",
          .BackgroundMain = "#8aa8d8",
          .Symbols = "TICKET ticket; TRAM tram; SEVEN color=#a83a2a; LAMP lamp; UMBRELLA umbrella; BAR3 color=#2a4a7a; "
                     "BAR2 color=#2a4a7a; BAR1 color=#2a4a7a",
          .Music = "machine_music_night",
          .Tunes = "5 15"});
    oldTimer();
    symbols("TICKET TRAM SEVEN LAMP UMBRELLA BAR3 BAR2 BAR1 BLANK");
    // A blank of 16 goes before each of the eleven symbols on a strip, so symbols are at the odd
    // stops.
    reels(R"(
          3 | BLANK:16? / BAR1:200 TICKET:100 BAR2:160 TRAM:70 UMBRELLA:150 SEVEN:90 BAR3:140 LAMP:120 BAR2:160
              BAR1:200 UMBRELLA:130
          3 | BLANK:16? / BAR3:140 SEVEN:81 UMBRELLA:150 TRAM:63 BAR2:160 TICKET:90 BAR1:200 UMBRELLA:130 BAR1:200
              BAR2:160 LAMP:120
          3 | BLANK:16? / LAMP:120 BAR2:160 BAR1:200 UMBRELLA:130 BAR1:200 TICKET:78 BAR2:160 TRAM:54 UMBRELLA:150
              SEVEN:70 BAR3:140
    )");
    // The counts of tickets matter where no better row fits: two with LAMP make 25, two with a
    // blank 5. One with BAR1 and BAR2 makes 2, one with a blank and LAMP 1.
    lines(1, R"(
        TICKETS   200  all    TICKET
        TRAM      80   all    TRAM TICKET
        SEVEN     50   all    SEVEN TICKET
        LAMP      25   all    LAMP TICKET
        UMBRELLA  12   all    UMBRELLA TICKET
        BAR3      12   all    BAR3 TICKET
        BAR2      7    all    BAR2 TICKET
        2 TICKETS 5    any=2  TICKET
        BAR1      5    all    BAR1 TICKET
        ANY BAR   2    all    BAR3 BAR2 BAR1 TICKET
        1 TICKET  1    any=1  TICKET
    )");
    // This is LAMP TICKET LAMP, so it shows a ticket standing in.
    presets("LAMP: 15 11 1");
    tell("TICKET",
         "On the line it stands for any symbol, two of them pay 5 times your bet, and a single one gives it back.");
    returns(0.9365, 0xa54594e1417cdbf5);
}
