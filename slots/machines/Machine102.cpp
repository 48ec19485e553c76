/*
 * Declares a whole three-reel machine in one block, with strips for the base game and for free
 * spins, the pays on five lines and a single feature. A BONUS, which is found only on the middle
 * strip of the base game, starts five free spins. Their strips have no BONUS, so they can't win
 * any more of themselves.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens and bars. One BONUS wins free spins; the first pays once, the fifth five times.
MACHINE(Machine102, "Rocket Ladder") {
    look({.Main = "#5a1018",
          .Accent = "#ffb04a",
          .Buttons = "#1848b8",
          .InfoButton = "#e08a10",
          .BackgroundMain = "#4aa4ff",
          .FreeGameMain = "#ff8ad0",
          .FreeGamePaper = "url(#one) 2:url(#two) 3:url(#three) 4:url(#four) 5:url(#five)",
          .Symbols = "BONUS button",
          .Music = "machine_music_space"});
    symbols("WILD SEVEN3 SEVEN2 SEVEN1 BAR3 BAR2 BAR1 BLANK BONUS");
    reels(R"(
          5 | BLANK:2 BAR1:2 BLANK:1 SEVEN1:1 BLANK:3 SEVEN3:3 BLANK:3 SEVEN2:2 BLANK:2 BAR3:3 BLANK:3
            SEVEN2:6 BLANK:4 SEVEN3:3 BLANK:4 SEVEN1:7 BLANK:8 BAR2:17 BLANK:7 BAR1:2 BLANK:3 BAR3:10
         17 | BLANK:5 BAR2:12 BLANK:8 SEVEN1:7 BLANK:9 SEVEN3:4 BLANK:3 SEVEN2:7 BAR1:1 BLANK:6 WILD:9
            BLANK:6 BAR3:1 SEVEN2:8 BLANK:5 SEVEN1:3 BLANK:1 BONUS:1 BLANK:1 BAR1:9 BLANK:9 SEVEN3:9
          5 | BLANK:16 SEVEN2:5 BLANK:5 SEVEN1:1 BLANK:1 SEVEN3:1 BLANK:1 SEVEN2:1 BLANK:1 BAR1:5 BLANK:5
            BAR3:4 BLANK:5 BAR1:6 BLANK:3 SEVEN3:3 BLANK:3 BAR1:7 BLANK:7 SEVEN1:7 BLANK:16 BAR2:16
    )");
    // Only the middle strip differs from the base game. Its numbers add up to 124 in both, but
    // WILD takes 20 of them here, in four places, and 9 there.
    reels("free", R"(
          5 | BLANK:2 BAR1:2 BLANK:1 SEVEN1:1 BLANK:3 SEVEN3:3 BLANK:3 SEVEN2:2 BLANK:2 BAR3:3 BLANK:3
            SEVEN2:6 BLANK:4 SEVEN3:3 BLANK:4 SEVEN1:7 BLANK:8 BAR2:17 BLANK:7 BAR1:2 BLANK:3 BAR3:10
         17 | BLANK:5 BAR2:10 BLANK:10 WILD:4 BLANK:9 SEVEN3:3 BLANK:8 SEVEN2:2 BAR1:1 BLANK:3 WILD:5
            BLANK:3 BAR3:1 SEVEN2:8 BLANK:5 WILD:2 BLANK:4 SEVEN1:5 BLANK:9 WILD:9 BLANK:9 SEVEN3:9
          5 | BLANK:16 SEVEN2:5 BLANK:5 SEVEN1:1 BLANK:1 SEVEN3:1 BLANK:1 SEVEN2:1 BLANK:1 BAR1:5 BLANK:5
            BAR3:4 BLANK:5 BAR1:6 BLANK:3 SEVEN3:3 BLANK:3 BAR1:7 BLANK:7 SEVEN1:7 BLANK:16 BAR2:16
    )");
    // SEVEN3 WILD SEVEN3 fits the row for 30 and ANYSEVEN for 3, while SEVEN3 WILD SEVEN1 fits
    // ANYSEVEN alone. WILD is only on the middle strips, so a line can't consist of wilds.
    lines(5, R"(
        SEVEN3    30  all  WILD SEVEN3
        SEVEN2    20  all  WILD SEVEN2
        SEVEN1    15  all  WILD SEVEN1
        BAR3      10  all  WILD BAR3
        BAR2      6   all  WILD BAR2
        BAR1      2   all  WILD BAR1
        ANYSEVEN  3   all  WILD SEVEN3 SEVEN2 SEVEN1
        ANYBAR    1   all  WILD BAR3 BAR2 BAR1
    )");
    // TimesRising has one entry for each of the five spins: a line of SEVEN1, worth 15, pays 45 in
    // the third.
    add(FreeSpins{.When = "any=1 BONUS", .Count = "5", .Reels = "free", .TimesRising = "1 2 3 4 5"});
    add(Tips{.Says = "BONUS IN FULL VIEW WINS 5 FREE SPINS"});
    // One position for each strip, counted from 0: on the middle strip 17 is the BONUS. These have
    // to be adapted whenever a strip changes.
    presets(R"(
        BONUS: 5 17 5, SEVEN3: 5 5 5, SEVEN2: 7 7 7, SEVEN1: 3 3 3, BAR3: 9 12 11, BAR2: 17 1 21, BAR1: 1 8 9
        ANYSEVEN: 3 7 5, ANYBAR: 1 1 11
    )");
    // On this middle strip SEVEN1 has moved from 3 to 17 and a WILD is at 3, hence 3 17 3 and not
    // 3 3 3.
    presets("free", R"(
        SEVEN3: 5 5 5, SEVEN2: 7 7 7, SEVEN1: 3 17 3, BAR3: 9 12 11, BAR2: 17 1 21, BAR1: 1 8 9, ANYSEVEN: 3 7 5
        ANYBAR: 1 1 11
    )");
    tell("WILD", "Stands for any symbol on a line.");
    tell("BONUS",
         "In full view it wins 5 free spins. The wins of the second are doubled, those of the third tripled, and so "
         "on.");
    returns(0.9271, 0xc9580cd02bec1858);
}
