/*
 * Sets up a one-line slot whose bonus is a wheel of prizes. The strips and the rows of the pay
 * table settle the line, and a WHEEL on it hands over to the Wheel part, which draws wedges until
 * one with a prize comes up.
 */
#include "slots/engine/parts/Machine.h"

// One line of pots and bowls. The wheel in the middle of the last reel turns the great one, which may turn again and
// again, and then pays more.
MACHINE(Machine034, "Potter's Wheel") {
    look({.Main = "#123a6a",
          .Accent = "#ffd8a8",
          .Buttons = "#c8683a",
          .InfoButton = "#3a8a72",
          .Paper = "#fbf4e6",
          .BackgroundMain = "#f4dcbc",
          .Symbols = "WHEEL potwheel; JUG jug; PLATE plate; VASE vase; BOWL bowl; SEVEN color=#2a5aa0; BAR3 "
                     "color=#8a3c1c; BAR2 color=#8a3c1c; BAR1 color=#8a3c1c",
          .Wheel = "copper @vase #b4542a #1c5296",
          .WheelGuests = "clay flies",
          .Music = "machine_music_meadow",
          .Tunes = "5 20"});
    oldTimer();
    symbols("WHEEL* JUG SEVEN PLATE VASE BOWL BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:29? / VASE:150 BOWL:190 SEVEN:90 BAR3:140 BAR1:312+ VASE:130 BAR2:180 JUG:64 PLATE:120 BOWL:190
              BAR1:312+
          5 | BLANK:29? / BAR3:150 SEVEN:80 BOWL:200 VASE:160 PLATE:90 BAR3:150 BOWL:200 JUG:58 PLATE:130 BAR1:373+
              BAR2:190
          7 | BLANK:29? / BOWL:210 BAR1:312+ JUG:50 SEVEN:70 BAR2:170 VASE:140 BAR3:140 PLATE:110 BAR1:312+ BAR2:170
              WHEEL:46
    )");
    // WHEEL is in no row and each row needs all three reels, so a line with a wheel pays through
    // the great one alone. Mixed pots still pay: PLATE JUG VASE fits POTS for 3.
    lines(1, R"(
        JUG      800  all  JUG
        SEVEN    120  all  SEVEN JUG
        PLATE    50   all  PLATE JUG
        VASE     25   all  VASE JUG
        BOWL     12   all  BOWL JUG
        BAR3     20   all  BAR3 JUG
        BAR2     12   all  BAR2 JUG
        BAR1     2.8  all  BAR1 JUG
        POTS     3    all  PLATE VASE BOWL JUG
        ANY BAR  1.1  all  BAR3 BAR2 BAR1 JUG
    )");
    // Each wedge is a prize with its weight. The weights add up to 2000, so the three AGAIN wedges
    // together come up in 195 of 2000 turns on average, and the 500 in 13. Changing one weight
    // shifts the odds of all the others.
    add(Wheel{
        .When = "any=1 WHEEL on line",
        .Wedges = "15:150 20:70 AGAIN:65 200:27 9:200 7:300 AGAIN:65 5:300 100:45 8:200 AGAIN:65 10:200 6:300 500:13"});
    add(Tips{.Says = "A WHEEL ON THE LINE TURNS THE GREAT ONE"});
    presets("WHEEL: 1 5 21, JUG: 15 15 5 mega_win, SEVEN: 5 3 7 super_win, PLATE: 17 9 15 big_win");
    tell("JUG", "Stands for any symbol on the line but the wheel.");
    tell("WHEEL",
         "In the middle of the last reel it turns the great potter's wheel, which pays 5 to 500 times your bet. AGAIN "
         "turns it once more, for a prize that is paid 2 times, then 4, then 6, and so on.");
    returns(0.9264, 0x984b0b20663d2d28);
}
