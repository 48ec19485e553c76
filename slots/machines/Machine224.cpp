/*
 * Builds a respin game on top of Machine012, with its own look, strips, respins and presets. Pays
 * are not set here, so they come from the machine it is like. A BELL stands on the second reel
 * alone, and one on the line starts the respins.
 */
#include "slots/engine/parts/Machine.h"

// The night porter's game in a schoolhouse: its bell rings for fewer respins, but more often.
MACHINE(Machine224, "Schoolhouse Bell") {
    LIKE(Machine012);
    look({.Main = "#14402c",
          .Accent = "#fff0b0",
          .Buttons = "#c8442c",
          .InfoButton = "#2a62a8",
          .Paper = "#f0ecd8",
          .BackgroundMain = "#b8e0f0",
          .Symbols = "BELL school-bell; WILD wild color=#2a7a4c; SEVEN color=#c8442c; KEY apple; CASE satchel; BAR3 "
                     "color=#1c4a68; BAR2 color=#1c4a68; BAR1 color=#1c4a68",
          .Music = "machine_music_meadow",
          .Tunes = "5 15"});
    reels(R"(
          3 | BLANK:68? / BAR2:180 WILD:56 BAR1:271+ CASE:120 BAR2:160 SEVEN:70 BAR1:236+ KEY:100 BAR3:140 CASE:110
              BAR1:212+
          3 | BLANK:68? / BAR1:237+ BELL:110 BAR2:180 KEY:90 BAR1:260+ SEVEN:60 BAR3:150 CASE:120 BAR1:213+ WILD:30
              BAR2:160
          3 | BLANK:68? / BAR1:262+ WILD:50 BAR2:180 KEY:80 BAR3:150 CASE:110 BAR1:238+ SEVEN:50 BAR2:160 CASE:100
              BAR1:190+
    )");
    // Drawn pairs a number of respins with its weight. The weights add up to 40, so 8 respins come
    // 4 times in 40, and the mean is 185 / 40, about 4.6.
    add(FreeSpins{.When = "any=1 BELL on line",
                  .Drawn = "3:11 4:10 5:10 6:5 8:4",
                  .More = "none",
                  .Title = "RESPINS",
                  .TellsAll = true});
    // Stops count from 0 with a blank before each symbol, so stop 3 of the second reel is BELL.
    // Moving a symbol on a strip shifts them.
    presets("BELL: 1 3 1, BELL AND WILD: 3 3 1, SEVEN: 11 11 15 super_win");
    tell("BELL",
         "On the line it stands for any symbol, too, and rings for 3 to 8 respins. Reels with a bell or a wild "
         "on the line stay as they are until the last one.");
    returns(0.9292, 0x538584379fb56f95);
}
