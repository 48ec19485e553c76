/*
 * Sets up a line game whose wilds carry factors. Both candles form the group WILDS, by which the
 * pays and the suspense name them, and their factors are added before they multiply a win.
 */
#include "slots/engine/parts/Machine.h"

// One line under the footlights. The great candle pays thirty times whatever it stands for.
MACHINE(Machine071, "Thirty Candle Stage") {
    look({.Main = "#4a1a5a",
          .Accent = "#ffe08a",
          .Buttons = "#c8382c",
          .InfoButton = "#2a7a7a",
          .Paper = "#f6ecdc",
          .BackgroundMain = "#ffb878",
          .Symbols = "WILD30X candle30; WILD3X candle3; H1 mask; SEVEN color=#b8283a; CROWN color=#c8861c; BELL "
                     "color=#c8861c; BAR3 color=#4a1a5a; BAR2 color=#4a1a5a; BAR1 color=#4a1a5a",
          .Music = "machine_music_temple",
          .Tunes = "10"});
    oldTimer();
    symbols("WILD30X=30 WILD3X=3 H1 SEVEN CROWN BELL BAR3 BAR2 BAR1 BLANK");
    group("WILDS", "WILD30X WILD3X");
    // The great candle is rare: 2 of 1777 on the first reel, where the small one has 40.
    reels(R"(
          3 | BLANK:25? / BAR1:310+ WILD3X:40 BAR2:160 H1:70 BELL:150 SEVEN:90 BAR3:140 WILD30X:2 CROWN:100 BAR1:310+
              BELL:130
          3 | BLANK:25? / BAR3:140 SEVEN:81 BELL:150 H1:63 BAR2:160 WILD3X:36 BAR1:310+ BELL:130 BAR1:310+ CROWN:90
              WILD30X:1
          3 | BLANK:25? / WILD30X:1 CROWN:78 BAR1:310+ BELL:130 BAR1:310+ WILD3X:31 BAR2:160 H1:54 BELL:150 SEVEN:70
              BAR3:140
    )");
    // The exclamation mark keeps the factors off this row: three candles pay 3500, whichever they
    // are.
    lines(1, R"(
        CANDLES  3500!  all  WILDS
        H1       50     all  H1 WILDS
        SEVEN    40     all  SEVEN WILDS
        CROWN    30     all  CROWN WILDS
        BELL     25     all  BELL WILDS
        BAR3     20     all  BAR3 WILDS
        BAR2     12     all  BAR2 WILDS
        BAR1     2.6    all  BAR1 WILDS
        ANY BAR  1.1    all  BAR3 BAR2 BAR1 WILDS
    )");
    // These pairs can still lead to the top: two candles to 3500, and one beside H1 to 50 times 30
    // + 30, which is 3000.
    add(Suspense{.After = "WILDS WILDS, WILDS H1, H1 WILDS"});
    // Added, not multiplied: BELL with a 3 and a 30 pays 25 times 33, which is 825.
    symbolsAddUp();
    presets("CROWN: 17 19 3");
    tell("WILD3X WILD30X",
         "Candles stand for any symbol on the line and pay 3 or 30 times the win. Two of them add up.");
    returns(0.9279, 0x63631ca484ec0e83);

    // Fewer blanks raise the return and more lower it: 12 here, 25 above, 45 below.
    forOthers(1);
    blanks(12);
    returns(1.1995, 0xaf2388ecfd4cf307);

    forOthers(3);
    blanks(45);
    returns(0.6496, 0x8a4a39d73c297215);
}
