/*
 * Describes a machine of three reels and one line, on which the values of the symbols are
 * multiplied with each other.
 */
#include "slots/engine/parts/Machine.h"

// One line over three reels of multipliers. A middle row without a blank pays their product.
MACHINE(Machine162, "Sugarloop Fourfold") {
    look({.Main = "#5a1030",
          .Accent = "#fff6c0",
          .Buttons = "#16a894",
          .InfoButton = "#8a3ae0",
          .BackgroundMain = "#ff5a94",
          .Music = "machine_music_candy"});
    symbols("BL X1=1 X2=2 X3=3 X4=4");
    reels(R"(
          3 | BL:3 X1:7 BL:4 X2:2 BL:3 X3:3 BL:3 X4:1 BL:4 X1:4 BL:2 X2:5
          5 | BL:3 X1:7 BL:4 X2:6 BL:3 X3:4 BL:3 X4:1 BL:2 X1:7 BL:2 X2:4
          7 | BL:3 X1:7 BL:3 X2:4 BL:3 X3:2 BL:3 X4:1 BL:5 X1:4 BL:1 X2:4
    )");
    // BL is not in the list, so one blank on the line is enough to lose.
    lines(1, "LINE 1 all X1 X2 X3 X4");
    symbolsMultiply();
    // Stops count from 0: on all three strips X1 lies at 1, X2 at 3, X3 at 5 and X4 at 7.
    presets("X1: 1 1 1, X2: 3 3 3, X3: 5 5 5, X4: 7 7 7");
    tell("X1 X2 X3 X4", "Three of them on the line multiply each other: 2X, 3X and 4X pay 24 times your bet.");
    returns(0.9319, 0x26304b999caed934);
}
