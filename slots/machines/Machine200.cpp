/*
 * Declares a three-reel machine with one line as data, where a wild both completes a win and
 * multiplies it. H71 WILD10X H71 pays 60 x 10 = 600. A second setting with other blanks and its
 * own return follows at the end.
 */
#include "slots/engine/parts/Machine.h"

// One line of heavy goods. A wild weighs ten times as much as what it stands for.
MACHINE(Machine200, "Ten Ton Weighbridge") {
    look({.Main = "#3a4450",
          .Accent = "#ffe07a",
          .Buttons = "#c8702c",
          .InfoButton = "#4a8a6a",
          .Paper = "#ece8dc",
          .BackgroundMain = "#b8c0c8",
          .Symbols = "WILD10X anvilx; H71 seven color=#a81c24; H72 seven color=#f4b83a; WHEEL cartwheel; SACK sack; "
                     "BAR3 color=#3a4450; BAR2 color=#3a4450; BAR1 color=#3a4450",
          .Music = "machine_music_clockwork",
          .Tunes = "10"});
    oldTimer();
    symbols("WILD10X=10 H71 H72 WHEEL SACK BAR3 BAR2 BAR1 BLANK");
    // From reel to reel WILD10X, WHEEL, H71 and H72 get lower weights, WILD10X for one 24, 21 and
    // 18, while sacks and bars keep theirs.
    reels(R"(
          3 | BLANK:23? / BAR1:238+ WILD10X:24 BAR2:160 H71:80 SACK:150 H72:100 BAR3:140 WHEEL:110 BAR2:160 BAR1:238+
              SACK:130
          3 | BLANK:23? / BAR3:140 H72:90 SACK:150 H71:72 BAR2:160 WILD10X:21 BAR1:238+ SACK:130 BAR1:238+ BAR2:160
              WHEEL:99
          3 | BLANK:23? / WHEEL:85 BAR2:160 BAR1:238+ SACK:130 BAR1:238+ WILD10X:18 BAR2:160 H71:62 SACK:150 H72:78
              BAR3:140
    )");
    // Each row accepts WILD10X, so three wilds fit all ten, and WILDS has to stand out from the
    // rest.
    lines(1, R"(
        WILDS    1500!  all  WILD10X
        H71      60     all  H71 WILD10X
        H72      40     all  H72 WILD10X
        ANY 7    20     all  H71 H72 WILD10X
        WHEEL    20     all  WHEEL WILD10X
        SACK     12     all  SACK WILD10X
        BAR3     12     all  BAR3 WILD10X
        BAR2     7      all  BAR2 WILD10X
        BAR1     3      all  BAR1 WILD10X
        ANY BAR  1.2    all  BAR3 BAR2 BAR1 WILD10X
    )");
    // Two separate conditions, so H71 beside H72, which can only become ANY 7, meets neither.
    awaits("all WILD10X H71 on line");
    awaits("all WILD10X H72 on line");
    // Two wilds give 10 + 10 = 20 and not 100: with one H71 they pay 60 x 20 = 1200, still less
    // than three wilds.
    symbolsAddUp();
    // With a blank before each symbol, counted from zero, these are WHEEL, WILD10X and WHEEL,
    // which pay 20 x 10 = 200.
    presets("WHEEL: 15 11 1");
    tell("WILD10X", "Stands for any symbol on the line and pays ten times the win. Two of them pay twenty times.");
    returns(0.9298, 0x1ed7a02fc9d7f0f2);

    forOthers(2);
    // BLANK is in no pay row, so 26 in place of 23 makes wins rarer, in line with the lower return
    // below.
    blanks(26);
    returns(0.8791, 0x8dce1f980e876ce5);
}
