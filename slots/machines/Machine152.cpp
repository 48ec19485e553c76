/*
 * Sets up a one-line game whose top prize rests on how the strips are filled. The red, white and
 * blue sevens accept no WILD, while flags, buoys, anchors and bars do. A short block after
 * forOthers states only blanks and returns.
 */
#include "slots/engine/parts/Machine.h"

// One line of flags. A red, a white and a blue seven only ever stand there in this order.
MACHINE(Machine152, "Regatta Sevens") {
    look({.Main = "#12386a",
          .Accent = "#ffffff",
          .Buttons = "#c8283c",
          .InfoButton = "#2a8ac0",
          .Paper = "#f6f4ec",
          .BackgroundMain = "#b0e0f8",
          .Symbols = "RED7 seven color=#c8283c; WHITE7 seven color=#f4f0e4; BLUE7 seven color=#1f5aa8; WILD wild "
                     "color=#12386a; BUOY buoy; ANCHOR color=#27466e; FLAG flag; BAR3 color=#12386a; BAR2 "
                     "color=#12386a; BAR1 color=#12386a",
          .Music = "machine_music_sea",
          .Tunes = ">2 10 100"});
    oldTimer();
    symbols("WILD RED7 WHITE7 BLUE7 ANCHOR BUOY FLAG BAR3 BAR2 BAR1 BLANK");
    // The slash puts a blank before each symbol after it, so symbols sit at odd places: reel 1 has
    // BAR1 at 1 and RED7 at 3, the stop that SEVENS uses.
    reels(R"(
          3 | BLANK:25? / BAR1:396 RED7:240 BAR2:330 ANCHOR:100 FLAG:130 WILD:36 BAR3:286 BUOY:120 FLAG:110 BAR1:396
              BUOY:100
          3 | BLANK:25? / BAR2:330 WHITE7:200 BAR1:396 ANCHOR:90 BAR3:286 BUOY:110 FLAG:130 WILD:32 BAR2:330 BUOY:100
              BAR1:374
          3 | BLANK:25? / FLAG:120 BLUE7:150 BAR1:396 BUOY:110 BAR2:330 ANCHOR:80 BAR3:286 WILD:28 BAR1:374 FLAG:110
              BUOY:90
    )");
    // The SEVENS row names a set, not an order. Red stands on reel 1 alone, white on reel 2 and
    // blue on reel 3, and that fixes the order.
    lines(1, R"(
        SEVENS   500  all  RED7 WHITE7 BLUE7
        WILD     500  all  WILD
        ANCHOR   100  all  ANCHOR WILD
        BUOY     50   all  BUOY WILD
        FLAG     30   all  FLAG WILD
        BAR3     15   all  BAR3 WILD
        BAR2     8   all  BAR2 WILD
        BAR1     5   all  BAR1 WILD
        ANY BAR  2    all  BAR3 BAR2 BAR1 WILD
    )");
    awaits("all RED7 WHITE7 BLUE7 on line");
    presets("SEVENS: 3 3 3 mega_win, ANCHOR: 7 7 11 super_win, BUOY: 15 11 7 big_win");
    tell("WILD", "Stands for any flag, buoy, anchor or bar on the line.");
    tell("RED7 WHITE7 BLUE7", "Red, white and blue in this order win the regatta: 500 times your bet.");
    returns(0.9257, 0x90766a176d1766e3);

    forOthers(1);
    blanks(6);
    returns(1.2027, 0xb4d18b2d7962157c);
}
