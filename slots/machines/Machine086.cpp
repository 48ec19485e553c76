/*
 * Describes a machine with five lines and no blanks, where each stop holds a sweet or the wild.
 * Every row of the pays needs three of one kind, with the wild filling gaps. So a line loses only
 * when it mixes kinds.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sweets in jars. They win small and often.
MACHINE(Machine086, "Tin Whistle Toffee") {
    look({.Main = "#c86a8a",
          .Accent = "#fff0d8",
          .Buttons = "#4a8ac8",
          .InfoButton = "#8a5ac0",
          .Paper = "#fff4e8",
          .BackgroundMain = "#ffd8e4",
          .Symbols = "WILD wild color=#d04a7a; WHISTLE whistle; CANE cane; TOFFEE toffee; DROP toffee "
                     "color=#a01c40; MINT toffee color=#8ae0c0; CHERRY color=#c8283c",
          .Music = "machine_music_candy",
          .Tunes = ">3 10 25"});
    oldTimer();
    symbols("WILD WHISTLE CANE TOFFEE DROP MINT CHERRY");
    // Each strip has 16 stops, with WILD, WHISTLE and CANE once on each. Their weights fall from
    // reel to reel, as WILD does with 459, 430 and 402, so the last reel is the hardest to match.
    reels(R"(
          3 | CHERRY:900 MINT:800 DROP:700 CHERRY:900 TOFFEE:500 MINT:800 WILD:459? CHERRY:900 CANE:400 DROP:700
              MINT:800 WHISTLE:260 CHERRY:900 TOFFEE:500 DROP:700 MINT:800
          3 | MINT:800 CHERRY:900 TOFFEE:500 DROP:700 CHERRY:900 WHISTLE:240 MINT:800 DROP:700 WILD:430? CHERRY:900
              MINT:800 CANE:380 DROP:700 CHERRY:900 TOFFEE:480 MINT:800
          3 | DROP:700 MINT:800 CHERRY:900 CANE:360 DROP:700 MINT:800 CHERRY:900 WILD:402? TOFFEE:460 MINT:800
              DROP:700 CHERRY:900 WHISTLE:220 MINT:800 CHERRY:900 TOFFEE:440
    )");
    // TOFFEE, DROP and MINT share a picture in different colours, but they don't pay together:
    // WILD DROP MINT wins nothing.
    lines(5, R"(
        WILD     60   all  WILD
        WHISTLE  20   all  WHISTLE WILD
        CANE     8   all  CANE WILD
        TOFFEE   4    all  TOFFEE WILD
        DROP     2  all  DROP WILD
        MINT     1.4  all  MINT WILD
        CHERRY   0.8    all  CHERRY WILD
    )");
    presets("WHISTLE: 11 5 12 mega_win, CANE: 8 11 3 big_win");
    tell("WILD", "Stands for any sweet on a line.");
    returns(0.9300, 0x73d5a53ad14a690f);
}
