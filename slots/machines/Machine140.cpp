/*
 * Declares a three-reel game with one line, where WILD3X stands in for the paying symbols and
 * triples the result each time. FreeSpins moves play from the base strips to the set named free
 * once three FG are in view. Both sets use the same table of lines, so only the odds change. The
 * free strips have no FG, and free spins therefore cannot bring more.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens, bars and cherries. Each wild triples its win. Three FG win free spins on shorter reels.
MACHINE(Machine140, "Sphinx Orchard") {
    look({.Main = "#1c3c28",
          .Accent = "#ffd98a",
          .Buttons = "#d8203a",
          .InfoButton = "#0e8a58",
          .BackgroundMain = "#c8f4e4",
          .FreeGameMain = "#ff9ac4",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "* ink=#143824 metal=rose gloss=.08; WILD3X wild; RED7 seven; BAR3 crate3; BAR2 crate2; BAR1 "
                     "crate1; FG scatter",
          .Music = "machine_music_temple",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = "10 25"});
    symbols("WILD3X=3 RED7 BAR3 BAR2 BAR1 CHERRY FG=0* BLANK");
    // A symbol with its weight makes one stop, and blanks lie between the symbols. The weights of
    // the three strips add up to 80, 78 and 79, and WILD3X weighs 1 on each. Three wilds therefore
    // meet on the line once in 492960 spins.
    reels(R"(
          1 | BLANK:3 WILD3X:1 BLANK:3 BAR1:7 BLANK:3 BAR2:6 BLANK:3 RED7:2 BLANK:3 BAR3:3 BLANK:3 BAR1:5
            BLANK:3 CHERRY:4 BLANK:2 BAR3:3 BLANK:3 RED7:3 BLANK:6 FG:7 BLANK:5 BAR3:2
          1 | BLANK:2 WILD3X:1 BLANK:3 BAR2:6 BLANK:3 BAR1:6 BLANK:3 RED7:1 BLANK:2 BAR3:4 BLANK:3 RED7:2
            BLANK:3 CHERRY:4 BLANK:2 BAR1:6 BLANK:6 FG:7 BLANK:5 RED7:2 BLANK:3 BAR3:4
          1 | BLANK:2 WILD3X:1 BLANK:3 BAR3:4 BLANK:3 RED7:2 BLANK:3 BAR3:4 BLANK:3 BAR1:4 BLANK:3 RED7:3
            BLANK:3 CHERRY:1 BLANK:3 BAR2:5 BLANK:6 FG:8 BLANK:6 CHERRY:4 BLANK:2 BAR2:6
    )");
    // Each strip weighs 20 in all, and the wild of reel 2 counts double. Three wilds come 2 times
    // in 8000 here, or once in 4000 spins.
    reels("free", R"(
          0 | BLANK WILD3X BLANK RED7 BLANK BAR3 BLANK BAR2 BLANK BAR1:5 BLANK CHERRY:5
          0 | BLANK WILD3X:2 BLANK RED7 BLANK BAR3 BLANK BAR2 BLANK BAR1:4 BLANK CHERRY:5
          0 | BLANK WILD3X BLANK RED7 BLANK BAR3 BLANK BAR2 BLANK BAR1:5 BLANK CHERRY:5
    )");
    // WILD3X_3 is written before tripling: 37.037 times 27 makes 1000. Three wilds also fit RED_7
    // at 100, so take care when moving these rows.
    lines(1, R"(
        WILD3X_3  37.03703703703704  all    WILD3X
        RED_7     100                all    RED7 WILD3X
        BAR_3     20                 all    BAR3 WILD3X
        BAR_2     10                 all    BAR2 WILD3X
        BAR_1     5                  all    BAR1 WILD3X
        ANY_BAR   2                  all    BAR1 BAR2 BAR3 WILD3X
        CHERRY_3  10                 any=3  CHERRY WILD3X
        CHERRY_2  5                  any=2  CHERRY WILD3X
        CHERRY_1  1                  any=1  CHERRY WILD3X
    )");
    // Wilds count as cherries too. A cherry, a wild and a blank make CHERRY_2, 5 times 3 or 15,
    // and a wild between two blanks still pays 1 times 3.
    symbolsMultiply();
    add(FreeSpins{.When = "any>=3 FG", .Count = "5", .More = "none", .Reels = "free"});
    add(ReelLights{.When = "all WILD3X on line", .During = "FreeSpins"});
    presets(R"(
        WILDx3: 1 1 1, WILDx2: 1 1 4, WILDx1: 1 4 6, RED7x3: 7 7 5, BAR3x3: 9 9 7, BAR2x3: 5 3 21, BAR1x3: 3 5 9
        BAR ANY: 3 3 7, CHERRYx3: 13 13 13, CHERRYx2: 13 13 8, CHERRYx1: 13 4 2, CHERRYx1 + WILDx1: 1 4 13
        CHERRYx2 + WILDx1: 13 13 1, CHERRYx1 + WILDx2: 13 1 1, FGx3: 19 17 17
    )");
    // A set of presets for the free strips, whose stops run from 0 to 11. CHERRYx2 uses 11 11 8,
    // two cherries and a blank, where the base reels need 13 13 8.
    presets("free", R"(
        WILDx3: 1 1 1, WILDx2: 1 1 4, WILDx1: 1 4 6, RED7x3: 3 3 3, BAR3x3: 5 5 5, BAR2x3: 7 7 7, BAR1x3: 9 9 9,
        BAR ANY: 5 7 9, CHERRYx3: 11 11 11, CHERRYx2: 11 11 8, CHERRYx1: 11 4 2, CHERRYx1 + WILDx1: 1 4 11,
        CHERRYx2 + WILDx1: 11 11 1, CHERRYx1 + WILDx2: 11 1 1
    )");
    tell("WILD3X", "Stands for any seven, bar or cherry on the line and triples the win. Several multiply each other.");
    tell("FG", "Three of them, wherever they land, win 5 free spins.");
    returns(0.9351, 0xdb98d414c8928631);
}
