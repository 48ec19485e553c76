/*
 * Declares the machine in one MACHINE block, from its look to its strips, prices, held reels and
 * help texts. The calls are tied together by symbol names, so a name from the symbol list must be
 * spelled alike in strips, prices and texts. A wild in the middle of a reel works in three of
 * these parts at once: it can complete a line, it counts as money in the window and it holds its
 * reel.
 */
#include "slots/engine/parts/Machine.h"

// Nine lines of sevens, bars and cherries. Each reel carries a stack of money with a wild in its middle; money pays
// wherever it shows.
MACHINE(Machine143, "Money Matinee") {
    look({.Main = "#0a3a4e",
          .Accent = "#ffd24d",
          .Buttons = "#c8203a",
          .InfoButton = "#7a4ad0",
          .BackgroundMain = "#ffb020",
          .Symbols = "* ink=#0c1a28 metal=brass gloss=.2; H7 red7; L7 blue7; BAR3 ticket3; BAR2 ticket2; BAR1 ticket1",
          .Music = "machine_music_classic",
          .FreeGameMusic = "gold_free_spins_music",
          .Tunes = "MONEY:6 >1 3 10"});
    symbols("BLANK MONEY WILD H7 L7 BAR3 BAR2 BAR1 CHERRY");
    // Counted from zero, stop 18 of each strip is the WILD, with MONEY on 17 and 19. A reel that
    // rests there fills its column with MONEY WILD MONEY.
    reels(R"(
         18 | CHERRY:5 BLANK:4 BAR2:10 BLANK:5 H7:8 BLANK:5 BAR1:15 BLANK:12 BAR3:12 BLANK:6 BAR2:12
            BLANK:20 BAR1:15 BLANK:8 BAR2:12 BLANK:6 H7:5 MONEY:6 WILD:2 MONEY:6 L7:5 BLANK:4
         18 | CHERRY:8 BLANK:5 BAR2:12 BLANK:6 BAR3:10 BLANK:6 BAR2:12 BLANK:8 L7:12 BLANK:8 BAR1:25 BLANK:8
            BAR3:10 BLANK:10 BAR2:12 BLANK:7 L7:8 MONEY:6 WILD:2 MONEY:6 H7:5 BLANK:6
         18 | CHERRY:9 BLANK:6 BAR3:10 BLANK:6 H7:8 BLANK:25 L7:10 BLANK:8 BAR1:15 BLANK:6 BAR2:12 BLANK:6
            BAR1:15 BLANK:6 BAR3:10 BLANK:6 H7:5 MONEY:7 WILD:2 MONEY:7 L7:5 BLANK:6
    )");
    // Wilds are left out of the CHERRY rows, so CHERRY CHERRY WILD pays 1 as a pair. H7 WILD L7
    // fits only ANY 7 and pays 2.
    lines(9, R"(
        WILD       100  all    WILD
        H7         10   all    H7 WILD
        L7         6    all    L7 WILD
        BAR3       5    all    BAR3 WILD
        CHERRY x3  4    any=3  CHERRY
        BAR2       2.5  all    BAR2 WILD
        ANY 7      2    all    H7 L7 WILD
        BAR1       1    all    BAR1 WILD
        CHERRY x2  1    any=2  CHERRY
        ANY BAR    0.5  all    BAR3 BAR2 BAR1 WILD
        CHERRY x1  0.1  any=1  CHERRY
    )");
    // Counts the whole window, not lines. Two reels with their wilds in the middle already give 6,
    // which pays 25.
    anywhere(R"(
        MONEY x9  900  any=9  MONEY WILD
        MONEY x8  250  any=8  MONEY WILD
        MONEY x7  75   any=7  MONEY WILD
        MONEY x6  25   any=6  MONEY WILD
        MONEY x5  15   any=5  MONEY WILD
        MONEY x4  5    any=4  MONEY WILD
        MONEY x3  1    any=3  MONEY WILD
    )");
    symbolsMultiply();
    awaits("all WILD on line");
    add(HeldReels{.Symbols = "WILD"});
    add(Tips{.Says = "EACH NEW WILD IN THE MIDDLE HOLDS ITS REEL"});
    tell("WILD",
         "Stands for any seven or bar on a line. In the middle of a reel it holds the reel for your next spin, as long "
         "as each spin adds another one.");
    tell("MONEY", "Pays wherever it lands, together with wilds. Fill the whole window for the highest win.");
    returns(0.9317, 0x592e80bd7f86ad3e);
}
