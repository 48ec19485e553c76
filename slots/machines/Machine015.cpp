/*
 * Describes a machine with one line, three reels and multiplying ladders wholly by tables, without
 * a rule of its own. The ladders carry their factor in the list of symbols, count as wild in each
 * row of the pay table, and are pulled from beside the line by Nudges.
 */
#include "slots/engine/parts/Machine.h"

// One line of chimney pots. Ladders beside the line are pulled onto it, the longest first, and multiply by 2, 3 or 5.
MACHINE(Machine015, "Sweep's Long Ladder") {
    look({.Main = "#2c2830",
          .Accent = "#ffc890",
          .Buttons = "#b84a2a",
          .InfoButton = "#4a6a8a",
          .Paper = "#efe4d4",
          .BackgroundMain = "#ffb890",
          .Symbols = "WILD5 ladder5; WILD3 ladder3; WILD2 ladder2; SEVEN color=#b0342a; HAT tophat; BRUSH brush; "
                     "CLOVER color=#3a7a3c; BAR3 color=#3a3a4a; BAR2 color=#3a3a4a; BAR1 color=#3a3a4a",
          .Music = "machine_music_clockwork",
          .Tunes = "10"});
    oldTimer();
    symbols("WILD2=2 WILD3=3 WILD5=5 SEVEN HAT BRUSH CLOVER BAR3 BAR2 BAR1 BLANK");
    group("WILDS", "WILD2 WILD3 WILD5");
    // Each ladder has blanks of its own on both sides, so no blank lies between two ladders. These
    // blanks decide how often a ladder comes: on the first reel WILD5 weighs 10, but with its
    // blanks 6 + 10 + 6 = 22.
    reels(R"(
          3 | BLANK:82? BAR1:295+ BLANK:20 WILD2:30 BLANK:20 BAR2:170 BLANK:82? HAT:100 BLANK:12 WILD3:20 BLANK:12
              BRUSH:130 BLANK:82? SEVEN:70 BLANK:82? BAR3:150 BLANK:6 WILD5:10 BLANK:6 CLOVER:130 BLANK:82?
              BAR1:270+
          3 | BLANK:82? BAR2:180 BLANK:20 WILD2:26 BLANK:20 BAR1:295+ BLANK:82? BRUSH:120 BLANK:12 WILD3:18 BLANK:12
              HAT:90 BLANK:82? SEVEN:60 BLANK:82? CLOVER:130 BLANK:6 WILD5:8 BLANK:6 BAR3:150 BLANK:82? BAR1:270+
          3 | BLANK:82? CLOVER:120 BLANK:20 WILD2:22 BLANK:20 BAR1:295+ BLANK:82? HAT:80 BLANK:12 WILD3:16 BLANK:12
              BAR2:180 BLANK:82? SEVEN:50 BLANK:82? BRUSH:110 BLANK:6 WILD5:6 BLANK:6 BAR3:150 BLANK:82? BAR1:270+
    )");
    lines(1, R"(
        LADDERS  500!  all  WILDS
        SEVEN    40    all  SEVEN WILDS
        HAT      18    all  HAT WILDS
        BRUSH    8     all  BRUSH WILDS
        CLOVER   6     all  CLOVER WILDS
        BAR3     5     all  BAR3 WILDS
        BAR2     3     all  BAR2 WILDS
        BAR1     1.3   all  BAR1 WILDS
        ANY BAR  1     all  BAR3 BAR2 BAR1 WILDS
    )");
    // Sevens with a 2 and a 3 on the line pay 40 * (2 + 3) = 200, not 40 * 6.
    symbolsAddUp();
    add(Nudges{.Symbols = "WILD5 WILD3 WILD2"});
    // The stops 2, 8 and 4 are blanks next to WILD2, WILD3 and WILD2, so this preset also shows
    // the pulling. The sevens and hats stop right on the line.
    presets("LADDERS: 2 8 4 mega_win, SEVEN: 13 13 13 super_win, HAT: 7 11 7 big_win");
    tell("WILD2 WILD3 WILD5",
         "Ladders stand for any symbol on the line and pay the win 2, 3 or 5 times. Two of them add up, and one above "
         "or below a blank on the line is pulled onto it.");
    returns(0.9286, 0x33eb165e197dbf24);
}
