#include "slots/engine/parts/Machine.h"

// One line between the stalls. Wilds roll onto it from both sides, and one in a while weighs a hundred.
MACHINE(Machine215, "Hundredweight Market") {
    look({.Main = "#c8641c",
          .Accent = "#fff0c0",
          .Buttons = "#1f4a8a",
          .InfoButton = "#3a8a4a",
          .Paper = "#faf0dc",
          .BackgroundMain = "#b8e0f0",
          .Symbols = "WILD100X wild100; WILD pumpkin; H7 seven color=#c8342c; M7 seven color=#1f5aa8; L7 seven "
                     "color=#3a8a3c; BAR7 color=#1f4a8a; APPLE apple color=#c8342c; BAR1 color=#1f4a8a",
          .Music = "machine_music_fiesta",
          .Tunes = "4"});
    oldTimer();
    symbols("WILD100X=100 WILD H7 M7 L7 BAR7 APPLE BAR1 BLANK");
    group("WILDS", "WILD100X WILD");
    reels(R"(
          3 | BLANK:156? BAR1:220 BLANK:30 WILD:26 BLANK:30 BAR7:130 BLANK:156? H7:70 BLANK:156? APPLE:150 BLANK:1
              WILD100X:1 BLANK:1 L7:110 BLANK:156? BAR1:200 BLANK:156? M7:90 BLANK:156? APPLE:130 BLANK:156? BAR1:200
          3 | BLANK:156? APPLE:140 BLANK:1 WILD100X:1 BLANK:1 BAR1:220 BLANK:156? M7:80 BLANK:156? BAR7:120 BLANK:156?
              L7:100 BLANK:30 WILD:22 BLANK:30 BAR1:200 BLANK:156? H7:60 BLANK:156? APPLE:130 BLANK:156? BAR1:190
          3 | BLANK:156? BAR1:210 BLANK:156? L7:90 BLANK:156? APPLE:130 BLANK:30 WILD:18 BLANK:30 BAR7:110 BLANK:156?
              M7:70 BLANK:156? BAR1:200 BLANK:1 WILD100X:1 BLANK:1 H7:50 BLANK:156? APPLE:120 BLANK:156? BAR1:190
    )");
    lines(1, R"(
        WILDS  200!  all  WILDS
        H7     60    all  H7 WILDS
        M7     40    all  M7 WILDS
        L7     25    all  L7 WILDS
        BAR7   15    all  BAR7 WILDS
        ANY7   10    all  H7 M7 L7 BAR7 WILDS
        APPLE  8     all  APPLE WILDS
        BAR1   4     all  BAR1 WILDS
    )");
    symbolsMultiply();
    add(Nudges{.Symbols = "WILD100X WILD"});
    add(NearMisses{.Chance = 0.05, .Stops = "7 7 8, 13 11 8, 17 17 16, 7 7 0"});
    add(Suspense{.After = "WILD WILD100X, WILD WILD, H7 WILD100X, M7 WILD100X, L7 WILD100X, BAR7 WILD100X"});
    presets("NUDGE: 2 12 6, SEVENS: 7 17 17 super_win, APPLES: 9 1 5 big_win");
    tell("WILD WILD100X",
         "Stand for any symbol on the line. One that stops just above or below is nudged onto it, and the star "
         "multiplies the win by 100.");
    returns(0.9294, 0x2158328e55873167);
}
