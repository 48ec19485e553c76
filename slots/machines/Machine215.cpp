/*
 * Sets up a one-line machine with wilds, nudges and near misses by declarations alone. The order
 * of symbols on the reels matters for more than the lines, since nudges, near misses and presets
 * all depend on what lies beside a stop.
 */
#include "slots/engine/parts/Machine.h"

// One line between the stalls. Wilds roll onto it from both sides, and one in a while weighs a hundred.
MACHINE(Machine215, "Hundredweight Market") {
    look({.Main = "#c8641c",
          .Accent = "#fff0c0",
          .Buttons = "#1f4a8a",
          .InfoButton = "#3a8a4a",
          .Paper = "#faf0dc",
          .BackgroundMain = "#b8e0f0",
          .Symbols = "WILD100X wild100; WILD pumpkin; H7 seven color=#a81c20; M7 seven color=#1f5aa8; L7 seven "
                     "color=#7ccc5a; BAR7 color=#1f4a8a; APPLE apple color=#c8342c; BAR1 color=#1f4a8a",
          .Music = "machine_music_fiesta",
          .Tunes = "4"});
    oldTimer();
    symbols("WILD100X=100 WILD H7 M7 L7 BAR7 APPLE BAR1 BLANK");
    group("WILDS", "WILD100X WILD");
    // Each wild lies between two blanks of its own, so a blank on the line never has a wild on
    // both sides.
    reels(R"(
          3 | BLANK:260? BAR1:1695+ BLANK:240 WILD:208 BLANK:240 BAR7:1040 BLANK:260? H7:560 BLANK:260? APPLE:1200
              BLANK:1 WILD100X:1 BLANK:1 L7:880 BLANK:260? BAR1:1541+ BLANK:260? M7:720 BLANK:260? APPLE:1040
              BLANK:260? BAR1:1541+
          3 | BLANK:260? APPLE:1120 BLANK:1 WILD100X:1 BLANK:1 BAR1:1694+ BLANK:260? M7:640 BLANK:260? BAR7:960
              BLANK:260? L7:800 BLANK:240 WILD:176 BLANK:240 BAR1:1540+ BLANK:260? H7:480 BLANK:260? APPLE:1040
              BLANK:260? BAR1:1463+
          3 | BLANK:260? BAR1:1616+ BLANK:260? L7:720 BLANK:260? APPLE:1040 BLANK:240 WILD:144 BLANK:240 BAR7:880
              BLANK:260? M7:560 BLANK:260? BAR1:1539+ BLANK:1 WILD100X:1 BLANK:1 H7:400 BLANK:260? APPLE:960
              BLANK:260? BAR1:1462+
    )");
    // BAR7 belongs to the sevens and to the bars: H7 BAR7 L7 pays 8 as ANY7, but BAR7 BAR7 BAR1
    // only 1.4 as ANY BAR.
    lines(1, R"(
        WILDS  50  all  WILDS
        H7     40  all  H7 WILDS
        M7     30  all  M7 WILDS
        L7     20  all  L7 WILDS
        BAR7   12  all  BAR7 WILDS
        ANY7   8   all  H7 M7 L7 BAR7 WILDS
        APPLE  8   all  APPLE WILDS
        BAR1   3.6 all  BAR1 WILDS
        ANY BAR  1.4 all  BAR7 BAR1 WILDS
    )");
    // Two WILD100X make 100 + 100 = 200, not 100 × 100 = 10,000: with a BAR1 they pay 3.6 × 200 =
    // 720.
    symbolsAddUp();
    // On the third reel the wilds lie beside the blanks 6, 8, 14 and 16. The near misses below
    // stop it on 18, 2, 12 and 0, and have to be chosen anew when that reel changes.
    add(Nudges{.Symbols = "WILD100X WILD"});
    // Without a wild beside the line, which would be nudged.
    add(NearMisses{.Chance = 0.05, .Stops = "17 17 18, 13 11 2, 17 7 12, 7 7 0"});
    add(Suspense{.After = "WILD WILD100X, WILD WILD, H7 WILD100X, M7 WILD100X, L7 WILD100X, BAR7 WILD100X"});
    // NUDGE stops on three blanks, each right before a WILD.
    presets("NUDGE: 2 12 6, SEVENS: 7 17 17 super_win, APPLES: 9 1 5 big_win");
    tell("WILD WILD100X",
         "Stand for any symbol on the line. One above or below a blank on the line is nudged onto it, and the star "
         "multiplies the win by 100. Two of them multiply it by 200.");
    returns(0.9302, 0xa8fe597d74db0aa7);
}
