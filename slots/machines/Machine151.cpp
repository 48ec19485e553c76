/*
 * Runs a three-reel line game beside a pick game for jackpots. PickBoard takes its chance of
 * opening from the number of WILD in the window, and draws the prize by weight. The names MINOR,
 * MAJOR and GRAND link PickBoard to Jackpots, so both must use the same ones.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of pastry. Crowned cakes that show on the reels may open the pantry, where three of a kind win a jackpot.
MACHINE(Machine151, "Crown Confectioner") {
    look({.Main = "#7a2a5a",
          .Accent = "#ffe0ec",
          .Buttons = "#2a8a7a",
          .InfoButton = "#c8862a",
          .Paper = "#fff4ec",
          .BackgroundMain = "#ffd0e0",
          .Symbols = "WILD crowncake; ECLAIR eclair; TART tart; MACARON macaron; SEVEN color=#c82a5a; BAR3 "
                     "color=#7a2a5a; BAR2 color=#7a2a5a; BAR1 color=#7a2a5a",
          .Music = "machine_music_candy",
          .Tunes = "5 25"});
    oldTimer();
    symbols("WILD SEVEN TART ECLAIR MACARON BAR3 BAR2 BAR1 BLANK");
    // Each strip holds one WILD, at place 11. A window therefore shows three at most, which is the
    // last count ChancesFor lists.
    reels(R"(
          11 | BAR3:10 BAR2:10 BAR1:10 MACARON:10 BAR3:10 BAR2:10 SEVEN:35? BAR1:10 ECLAIR:10 MACARON:10 BAR2:10
              WILD:10 BAR1:10 ECLAIR:10 MACARON:10 BAR2:10 BAR1:10 SEVEN:35? BAR3:10 MACARON:10 ECLAIR:10
              BAR1:10 TART:10 MACARON:10 BAR3:10 BAR1:10 TART:10 BAR2:10 BAR1:10
          11 | MACARON:10 TART:10 BAR2:10 BAR3:10 ECLAIR:10 BAR2:10 BAR1:10 ECLAIR:10 BAR2:10 BAR1:10 BAR3:10
              WILD:10 BAR1:10 BAR3:10 MACARON:10 BAR2:10 BAR3:10 BAR1:10 MACARON:10 SEVEN:35? BAR1:10 ECLAIR:10
              TART:10 MACARON:10 BAR2:10 BAR1:10 MACARON:10 BAR2:10 BAR1:10
          11 | BAR1:10 BAR2:10 MACARON:10 BAR1:10 BAR2:10 BAR3:10 MACARON:10 BAR2:10 BAR1:10 MACARON:10
              ECLAIR:10 WILD:10 BAR1:10 MACARON:10 BAR3:10 BAR1:10 TART:10 BAR2:10 BAR1:10 ECLAIR:10 BAR3:10
              BAR2:10 BAR1:10 SEVEN:35? MACARON:10 BAR1:10 BAR2:10 BAR3:10
    )");
    // These pays are in line bets. With five lines, the 70 for TART comes to 14 whole bets.
    lines(5, R"(
        WILD     500  all  WILD
        SEVEN    150  all  SEVEN WILD
        TART     70   all  TART WILD
        ECLAIR   40   all  ECLAIR WILD
        BAR3     15   all  BAR3 WILD
        MACARON  10   all  MACARON WILD
        BAR2     6    all  BAR2 WILD
        BAR1     4    all  BAR1 WILD
    )")
        .inLineBets();
    // One WILD opens the board about 1 time in 35, two 1 in 10 and three 2 in 3, a figure the text
    // repeats. The prize weights add up to 1,000,000, so MINOR comes in 90.4%, MAJOR in 9.1% and
    // GRAND in 0.44% of the openings.
    add(PickBoard{.When = "any>=1 WILD",
                  .ChancesFor = "1:0.0285714 2:0.1 3:0.6666667",
                  .Prizes = "MINOR:904183 MAJOR:91385 GRAND:4432",
                  .Alike = 3,
                  .Chances = "2 3 3, MAJOR: 11 1 3, GRAND: 474 25 1, MAJOR GRAND: 99 10 1",
                  .Title = "FIND THREE OF A KIND",
                  .Cover = "cloche",
                  .Inside = "macaron eclair crowncake",
                  .Rows = "3 3 3"});
    add(Jackpots{.Tiers = "MINOR 20, MAJOR 100, GRAND 500 0.001", .Keys = "machine151"});
    presets("WILD: 11 11 11 mega_win, 1 WILD: 11 1 1, SEVEN: 6 19 23 super_win");
    tell("WILD",
         "Stands for any symbol on a line. Each one in full view may open the pantry, and three do so two times in "
         "three: lift covers until three alike win their jackpot.");
    returns(0.9240, 0xcfbe63a27018deaa);
}
