/*
 * Describes a machine with one line, a wild that pays from two on, and one variant with lighter
 * blanks. The row for two thimbles stands among the others by its pay, which sets the least that
 * two of them bring. The variant reuses strips and pays and has its own return.
 */
#include "slots/engine/parts/Machine.h"

// One line from the haberdasher's drawers. Two golden thimbles pay by themselves.
MACHINE(Machine087, "Button & Thimble") {
    look({.Main = "#1f3a64",
          .Accent = "#fff0b8",
          .Buttons = "#b8504a",
          .InfoButton = "#4a8a5a",
          .Paper = "#f8f2dc",
          .BackgroundMain = "#ffe8a8",
          .Symbols = "THIMBLE thimble; SEVEN color=#b8342c; SPOOL spool; BUTTON button; SCISSORS scissors; BAR3 "
                     "color=#1f3a64; BAR2 color=#1f3a64; BAR1 color=#1f3a64",
          .Music = "machine_music_classic",
          .Tunes = "5"});
    oldTimer();
    symbols("THIMBLE SEVEN SPOOL SCISSORS BUTTON BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:34? / BAR1:310+ THIMBLE:64 BAR2:160 SEVEN:80 BUTTON:150 SCISSORS:100 BAR3:140 SPOOL:120 BAR2:160
              BAR1:310+ BUTTON:130
          3 | BLANK:34? / BAR3:140 SCISSORS:90 BUTTON:150 SEVEN:72 BAR2:160 THIMBLE:57 BAR1:310+ BUTTON:130 BAR1:310+
              BAR2:160 SPOOL:120
          3 | BLANK:34? / SPOOL:120 BAR2:160 BAR1:310+ BUTTON:130 BAR1:310+ THIMBLE:49 BAR2:160 SEVEN:62 BUTTON:150
              SCISSORS:78 BAR3:140
    )");
    // THIMBLE THIMBLE BAR1 fits 2 THIMBLES at 10 and BAR1 at 5.5, while with a BLANK only the 10
    // is left. With BAR2 the pair makes 20.
    lines(1, R"(
        THIMBLE     500  all    THIMBLE
        SEVEN       180   all    SEVEN THIMBLE
        SCISSORS    120   all    SCISSORS THIMBLE
        SPOOL       70   all    SPOOL THIMBLE
        BUTTON      40   all    BUTTON THIMBLE
        BAR3        35   all    BAR3 THIMBLE
        BAR2        20    all    BAR2 THIMBLE
        2 THIMBLES  10   any=2  THIMBLE
        BAR1        5.5   all    BAR1 THIMBLE
        ANY BAR     2.3  all    BAR3 BAR2 BAR1 THIMBLE
    )");
    // The middle stop, 11, is a THIMBLE, so this also tries the wild.
    presets("SPOOL: 15 11 1");
    tell("THIMBLE", "On the line it stands for any symbol, and two of them pay at least 10 times your bet.");
    returns(0.9320, 0x86401460ae3e1b3d);

    // Blanks of 19 in place of 34 lift the return from 0.9320 to 1.1933.
    forOthers(1);
    blanks(19);
    returns(1.1933, 0x2428ea2227ab3584);
}
