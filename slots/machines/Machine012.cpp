/*
 * Sets up a one-line slot whose respins use the strips of the base game. FreeSpins counts them and
 * HeldRespins, tied to it by name, keeps reels in place meanwhile.
 */
#include "slots/engine/parts/Machine.h"

// One line of hotel luggage. The bell on the middle reel calls the porter for some respins, in which the reels with a
// wild or a bell stay as they are.
MACHINE(Machine012, "Night Porter's Bell") {
    look({.Main = "#3a1030",
          .Accent = "#ffd98a",
          .Buttons = "#1f6a5a",
          .InfoButton = "#a8304a",
          .Paper = "#f4e8d4",
          .BackgroundMain = "#ffc070",
          .Symbols =
              "BELL porter-bell; WILD porter; KEY key; CASE suitcase; BAR3 color=#5c1a3a; BAR2 color=#5c1a3a; BAR1 "
              "color=#5c1a3a",
          .Music = "machine_music_classic",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD BELL SEVEN KEY CASE BAR3 BAR2 BAR1 BLANK");
    // The bell is on the middle strip only, with 85 of 2438 in weight, about one spin in 29.
    reels(R"(
          3 | BLANK:72? / BAR1:239+ WILD:64 BAR2:160 KEY:90 BAR1:264+ SEVEN:60 BAR3:150 CASE:120 BAR2:160 BAR1:239+
              CASE:110
          3 | BLANK:72? / BAR2:180 BELL:85 BAR1:286+ SEVEN:70 BAR3:160 CASE:130 BAR1:239+ KEY:80 BAR2:170 WILD:30
              BAR1:216+
          3 | BLANK:72? / BAR1:286+ WILD:60 BAR3:170 CASE:100 BAR2:200 KEY:60 BAR1:264+ BAR2:180 SEVEN:50 BAR1:191+
              CASE:100
    )");
    lines(1, R"(
        WILD     200  all  WILD BELL
        SEVEN    50   all  SEVEN WILD BELL
        KEY      25   all  KEY WILD BELL
        CASE     12   all  CASE WILD BELL
        BAR3     8    all  BAR3 WILD BELL
        BAR2     4    all  BAR2 WILD BELL
        BAR1     2.1  all  BAR1 WILD BELL
        ANY BAR  1    all  BAR3 BAR2 BAR1 WILD BELL
    )");
    // The number of respins is drawn by weight: 3 in 6 of 20 cases, 10 in one, 4.9 on average. No
    // more can be won on the way, as the bell that stays on the line would meet the condition
    // again each time.
    add(FreeSpins{.When = "any=1 BELL on line",
                  .Drawn = "3:6 4:4 5:4 6:3 8:2 10:1",
                  .More = "none",
                  .Title = "RESPINS",
                  .TellsAll = true});
    // The bell that started the respins is held itself, so the middle reel fits any row of the
    // table in each of them.
    add(HeldRespins{.Symbols = "WILD BELL", .In = "FreeSpins"});
    add(Tips{.Says = "A BELL ON THE LINE WINS RESPINS"});
    presets("BELL: 1 3 1, BELL AND WILD: 3 3 1, SEVEN: 11 7 17 super_win");
    tell("WILD", "Stands for any symbol on the line.");
    tell("BELL",
         "On the line it stands for any symbol, too, and calls the porter for 3 to 10 respins. Reels with a bell or a "
         "wild on the line stay as they are until the last one.");
    returns(0.9307, 0xa487d6be65d71819);
}
