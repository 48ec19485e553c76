/*
 * Sets up a line game with one wild, whose factor of 2 applies once for each strike that helps a
 * win.
 */
#include "slots/engine/parts/Machine.h"

// One line in the skittle alley. A strike stands for anything and doubles.
MACHINE(Machine072, "Ninepin Cellar") {
    look({.Main = "#4a2c1c",
          .Accent = "#ffe0a8",
          .Buttons = "#2a6a48",
          .InfoButton = "#a8482a",
          .Paper = "#f2e6d0",
          .BackgroundMain = "#d8a868",
          .Symbols = "STRIKE strike; SEVEN color=#a8342a; PIN pin; BOWL bowl; CROWN color=#c8861c; BAR3 color=#2a4a3a; "
                     "BAR2 color=#2a4a3a; BAR1 color=#2a4a3a",
          .Music = "machine_music_saloon",
          .Tunes = "5 15"});
    oldTimer();
    symbols("STRIKE=2 SEVEN CROWN PIN BOWL BAR3 BAR2 BAR1 BLANK");
    // Blanks of weight 28 stand before the symbols, which leaves STRIKE 60 of 1920 on the first
    // reel.
    reels(R"(
          3 | BLANK:28? / BAR1:266+ STRIKE:60 BAR2:160 CROWN:70 PIN:150 SEVEN:90 BAR3:140 BOWL:130 BAR2:160 BAR1:266+
              PIN:120
          3 | BLANK:28? / BAR3:140 SEVEN:81 PIN:150 CROWN:63 BAR2:160 STRIKE:54 BAR1:266+ PIN:120 BAR1:266+ BAR2:160
              BOWL:130
          3 | BLANK:28? / BOWL:130 BAR2:160 BAR1:266+ PIN:120 BAR1:266+ STRIKE:46 BAR2:160 CROWN:54 PIN:150 SEVEN:70
              BAR3:140
    )");
    // The exclamation mark keeps the factors off the top row: three strikes pay 500, not 8 times
    // that.
    lines(1, R"(
        STRIKES  500!  all  STRIKE
        CROWN    100   all  CROWN STRIKE
        SEVEN    70    all  SEVEN STRIKE
        BOWL     30    all  BOWL STRIKE
        PIN      20    all  PIN STRIKE
        BAR3     20    all  BAR3 STRIKE
        BAR2     12    all  BAR2 STRIKE
        BAR1     4.3   all  BAR1 STRIKE
        ANY BAR  1.9   all  BAR3 BAR2 BAR1 STRIKE
    )");
    // Two strikes multiply to 4: with a PIN they pay 20 times 4, which is 80.
    symbolsMultiply();
    // Stop 11 of the second reel is a STRIKE, so the line is BOWL STRIKE BOWL and pays 30 times 2,
    // which is 60.
    presets("BOWL: 15 11 1");
    tell("STRIKE", "Stands for any symbol on the line and doubles the win. Two pay four times as much.");
    returns(0.9333, 0x92fa9d2a4fd2b167);
}
