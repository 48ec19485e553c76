/*
 * Sets up a plain line game: strips, pays and a wild key, with no further feature, so its return
 * comes from the line alone.
 */
#include "slots/engine/parts/Machine.h"

// One line under the roof. The golden key types whatever is missing.
MACHINE(Machine070, "Typewriter Row") {
    look({.Main = "#4a5034",
          .Accent = "#fff0c8",
          .Buttons = "#b84a2c",
          .InfoButton = "#3a6a84",
          .Paper = "#f6f2e2",
          .BackgroundMain = "#d8d0a8",
          .Symbols = "KEY typekey; SEVEN color=#b83a2c; MACHINE typewriter; INK inkpot; PAPER paper color=#4a5034; "
                     "BAR3 color=#4a5034; BAR2 color=#4a5034; BAR1 color=#4a5034",
          .Music = "machine_music_clockwork",
          .Tunes = "10"});
    oldTimer();
    symbols("KEY SEVEN MACHINE INK PAPER BAR3 BAR2 BAR1 BLANK");
    // With a blank of 36 before each symbol, KEY has 56 of 2030, 50 of 1999 and 43 of 1960. Three
    // of them come about once in 66,000 spins.
    reels(R"(
          3 | BLANK:36? / BAR1:294+ KEY:56 BAR2:160 MACHINE:80 PAPER:150 SEVEN:60 BAR3:140 INK:110 BAR2:160 BAR1:294+
              PAPER:130
          3 | BLANK:36? / BAR3:140 SEVEN:54 PAPER:150 MACHINE:72 BAR2:160 KEY:50 BAR1:294+ PAPER:130 BAR1:294+ BAR2:160
              INK:99
          3 | BLANK:36? / INK:85 BAR2:160 BAR1:294+ PAPER:130 BAR1:294+ KEY:43 BAR2:160 MACHINE:62 PAPER:150 SEVEN:46
              BAR3:140
    )");
    // KEY is in each row, so three keys fit them all, and the highest, 777, counts. BAR1 KEY BAR2
    // fits ANY BAR alone and pays 2.5.
    lines(1, R"(
        KEY      777  all  KEY
        SEVEN    250  all  SEVEN KEY
        MACHINE  140   all  MACHINE KEY
        INK      70   all  INK KEY
        PAPER    35   all  PAPER KEY
        BAR3     35   all  BAR3 KEY
        BAR2     20   all  BAR2 KEY
        BAR1     6.1   all  BAR1 KEY
        ANY BAR  2.5  all  BAR3 BAR2 BAR1 KEY
    )");
    // Stop 11 of the second reel is a KEY, so this preset also shows it standing in: INK KEY INK.
    presets("INK: 15 11 1");
    tell("KEY", "Stands for any symbol on the line. Three golden keys type 777 times your bet.");
    returns(0.9253, 0x9e4338cd3332231d);
}
