/*
 * Sets up a one-line machine with two sets of strips, the ordinary ones and those named "free" for
 * free spins, both paid by the same table. A spin that wins nothing has a small chance of starting
 * a round of free spins, and such a round can't bring another.
 */
#include "slots/engine/parts/Machine.h"

// One line of town life. Whoever loses may hear the crier: he gives away free spins on reels with far more wilds.
MACHINE(Machine056, "Town Crier's Gift") {
    look(
        {.Main = "#14284a",
         .Accent = "#ffe09a",
         .Buttons = "#b0283a",
         .InfoButton = "#3a7a8a",
         .Paper = "#f2e8cc",
         .BackgroundMain = "#ffe0a8",
         .FreeGameMain = "#a8c8ff",
         .Symbols =
             "WILD crier; HORN horn; SCROLL scroll; CROWN color=#c8861c; SEVEN color=#b0283a; BAR3 color=#1c3a6a; BAR2 "
             "color=#1c3a6a; BAR1 color=#1c3a6a",
         .Music = "machine_music_fiesta",
         .Tunes = "5 15"});
    oldTimer();
    symbols("WILD CROWN SEVEN HORN SCROLL BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:32? / BAR1:255+ WILD:50 BAR2:170 CROWN:70 BAR1:231+ SEVEN:80 BAR3:150 HORN:120 BAR2:160 SCROLL:130
              HORN:100
          3 | BLANK:32? / BAR2:180 WILD:44 BAR1:256+ SEVEN:70 BAR3:150 HORN:120 SCROLL:140 CROWN:60 BAR2:170 HORN:90
              BAR1:210+
          3 | BLANK:32? / BAR1:258+ WILD:40 BAR3:160 HORN:110 BAR2:190 CROWN:50 SCROLL:130 BAR2:180 SEVEN:60 BAR1:188+
              HORN:90
    )");
    // Wilds weigh 190 of 2,150 on the first of these strips, about one stop in 11, against 50 of
    // 1,868 or one in 37 on the ordinary one. The name has to match .Reels in the free spins
    // below.
    reels("free", R"(
          3 | BLANK:60 / BAR1:160 WILD:190 BAR2:150 CROWN:80 BAR1:160 SEVEN:90 BAR3:150 HORN:130 BAR2:140 SCROLL:130
              HORN:110
          3 | BLANK:60 / BAR2:150 WILD:190 BAR1:160 SEVEN:80 BAR3:150 HORN:130 SCROLL:140 CROWN:70 BAR2:150 HORN:100
              BAR1:150
          3 | BLANK:60 / BAR1:160 WILD:180 BAR3:150 HORN:120 BAR2:160 CROWN:60 SCROLL:130 BAR2:150 SEVEN:70 BAR1:140
              HORN:100
    )");
    // Unlike bars fall to ANY BAR, with or without a wild: BAR3 WILD BAR1 pays 3.2. BAR1 WILD BAR1
    // fits the BAR1 rule as well and gets 6.4.
    lines(1, R"(
        WILD     500  all  WILD
        CROWN    150  all  CROWN WILD
        SEVEN    75   all  SEVEN WILD
        HORN     30   all  HORN WILD
        SCROLL   24   all  SCROLL WILD
        BAR3     20   all  BAR3 WILD
        BAR2     12   all  BAR2 WILD
        BAR1     6.4  all  BAR1 WILD
        ANY BAR  3.2  all  BAR3 BAR2 BAR1 WILD
    )");
    // The chance is taken only on spins without a win, so a change to the pays or strips above
    // also changes how often rounds start. The length of a round is drawn from the four counts.
    add(FreeSpins{.Chance = 1.0 / 101,
                  .AreForLosers = true,
                  .Drawn = "5 6 7 8",
                  .More = "none",
                  .Reels = "free",
                  .TellsAll = true});
    // Stops 0 0 0 are three blanks, because a round needs a losing spin. FreeSpins=always then
    // takes the place of the 1 in 101 chance.
    presets(
        "FREE SPINS: 0 0 0 FreeSpins=always, CROWN: 7 15 11 mega_win, SEVEN: 11 7 17 super_win, HORN: 15 11 7 big_win");
    tell("WILD",
         "The crier's hat stands for any symbol on the line. Now and then, after a spin that has won nothing, he calls "
         "out 5 to 8 free spins, in which his hat comes far more often.");
    returns(0.9326, 0x1870230bebfec3a1);
}
