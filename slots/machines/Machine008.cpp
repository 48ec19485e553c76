/*
 * Sets up a one-line slot with two multiplying wilds and bars that can move onto the line before
 * it is paid. An arrow bar has to be named in three places: among the symbols, in the pays of its
 * plain bar and in the nudges.
 */
#include "slots/engine/parts/Machine.h"

// One line of polished shoes. Bars with an arrow step onto the line, up or down, as it points.
MACHINE(Machine008, "Shoeshine Arrows") {
    look({.Main = "#1c1a1e",
          .Accent = "#ffd8a0",
          .Buttons = "#a85a2a",
          .InfoButton = "#5a3a7a",
          .Paper = "#f2e8d8",
          .BackgroundMain = "#d8b898",
          .Symbols =
              "TRIPLE brush3; DOUBLE brush2; SEVEN color=#a8342a; SHOE shoe; BAR3 color=#3a2a24; BAR2 color=#3a2a24; "
              "BAR1 color=#3a2a24; BAR3U bar3u; BAR2U bar2u; BAR1U bar1u; BAR2D bar2d; BAR1D bar1d",
          .Music = "machine_music_saloon",
          .Tunes = "5 15"});
    oldTimer();
    symbols("TRIPLE=3 DOUBLE=2 SEVEN SHOE BAR3 BAR3U BAR2 BAR2U BAR2D BAR1 BAR1U BAR1D BLANK");
    group("SHINES", "TRIPLE DOUBLE");
    // The blank before the slash goes in front of each symbol, so blanks have the even stops and
    // symbols the odd ones. An arrow bar next to the line thus has a blank on it to replace.
    reels(R"(
          3 | BLANK:43? / BAR1:220 DOUBLE:50 BAR2:180 BAR1U:120 SHOE:110 BAR3:150 SEVEN:80 BAR2D:100 TRIPLE:24
              BAR1:200 BAR3U:70
          3 | BLANK:43? / BAR2:180 TRIPLE:20 BAR1:220 SHOE:100 BAR2U:90 BAR3:150 DOUBLE:46 BAR1D:120 SEVEN:70
              BAR2:170 BAR1:200
          3 | BLANK:43? / BAR1:210 SEVEN:60 BAR2:180 BAR3U:60 DOUBLE:40 BAR1:200 SHOE:90 BAR1D:110 BAR3:150 TRIPLE:16
              BAR2:160
    )");
    lines(1, R"(
        SHINES   500!  all  SHINES
        SEVEN    50    all  SEVEN SHINES
        SHOE     25    all  SHOE SHINES
        BAR3     12    all  BAR3 BAR3U SHINES
        BAR2     7     all  BAR2 BAR2U BAR2D SHINES
        BAR1     3     all  BAR1 BAR1U BAR1D SHINES
        ANY BAR  1     all  BAR3 BAR3U BAR2 BAR2U BAR2D BAR1 BAR1U BAR1D SHINES
    )");
    // A seven with a triple and a double pays 50 x 3 x 2 = 300.
    symbolsMultiply();
    // The preset 6 8 16 stops on three blanks. BAR1U and BAR2U lie below the first two and step
    // up, BAR1D lies above the third and steps down, which makes BAR1 BAR2 BAR1 and pays as any
    // bar.
    add(Nudges{.Ups = "BAR1U BAR2U BAR3U", .Downs = "BAR1D BAR2D"});
    presets("ARROWS: 6 8 16, SHINES: 3 3 9 mega_win, SEVEN: 13 17 3 super_win");
    tell("DOUBLE TRIPLE",
         "Stand for any symbol on the line and pay the win two or three times. Two of them multiply each other.");
    tell("BAR1U BAR1D",
         "A bar with an arrow above or below a blank on the line steps onto it, if the arrow points there.");
    returns(0.9251, 0xbe3b000f3e5b344f);
}
