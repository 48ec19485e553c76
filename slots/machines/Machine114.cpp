/*
 * Describes a three-reel machine by handing its symbols, strips, pays and features to the parts of
 * the engine. The base game and the free spins have a strip set each, and both can win free spins
 * and turn the wheel. Presets name stops by their place in a strip, so strips and presets have to
 * be changed together.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens and bars. Three FG win free spins, and a SPIN anywhere turns the wheel, in free spins as well.
MACHINE(Machine114, "Nine Winds Oasis") {
    look({.Main = "#083c54",
          .Accent = "#ffe08a",
          .Buttons = "#e4506c",
          .InfoButton = "#d8861c",
          .BackgroundMain = "#ffc0a4",
          .FreeGameMain = "#e08cc8",
          .Symbols = "SEVEN_3 seven3; SEVEN_2 seven2; SEVEN_1 seven1; BAR_3 bar3; BAR_2 bar2; BAR_1 bar1; FG oasis; "
                     "SPIN wind-rose",
          .Wheel = "gold #0a6078 #e4506c",
          .WheelGuests = "particle/glow flies",
          .Music = "machine_music_temple",
          .Tunes = "10 >20"});
    symbols("BLANK WILD SEVEN_3 SEVEN_2 SEVEN_1 BAR_3 BAR_2 BAR_1 FG=0* SPIN");
    reels(R"(
          3 | BLANK:2 BAR_1:2 BLANK:8 FG:10 BLANK:8 SEVEN_3:3 BLANK:2 SEVEN_2:2 BLANK:2 BAR_3:3 BLANK:4
            SEVEN_2:5 BLANK:4 SEVEN_3:3 BLANK:5 SEVEN_1:6 BLANK:6 BAR_2:6 BLANK:4 BAR_1:5 BLANK:6
            BAR_3:7
         10 | BLANK:5 BAR_2:10 BLANK:9 FG:10 BLANK:9 SEVEN_3:2 BLANK:4 WILD:4 BAR_1:5 BLANK:1 SPIN:1
            BLANK:1 BAR_3:3 SEVEN_2:3 BLANK:3 SEVEN_1:3 BLANK:5 WILD:5 BLANK:4 BAR_1:3 WILD:5 SEVEN_3:5
          3 | BLANK:10 SEVEN_2:5 BLANK:8 FG:10 BLANK:8 SEVEN_3:1 BLANK:1 SEVEN_2:1 BLANK:6 BAR_1:6
            BLANK:5 BAR_3:4 BLANK:6 BAR_1:5 BLANK:3 SEVEN_3:2 BLANK:5 BAR_1:5 BLANK:7 SEVEN_1:7 BLANK:5
            BAR_2:6
    )");
    // The outer strips list the same symbols and weights as in the base game. The middle one has
    // no BLANK, more WILD, and a SPIN of weight 2 instead of 1.
    reels("free", R"(
          0 | BLANK:2 BAR_1:2 BLANK:8 FG:10 BLANK:8 SEVEN_3:3 BLANK:2 SEVEN_2:2 BLANK:2 BAR_3:3 BLANK:4
            SEVEN_2:5 BLANK:4 SEVEN_3:3 BLANK:5 SEVEN_1:6 BLANK:6 BAR_2:6 BLANK:4 BAR_1:5 BLANK:6 BAR_3:7
          0 | SEVEN_1:5 WILD:10 BAR_3:9 FG:10 BAR_2:9 SEVEN_3:2 BAR_3:2 WILD:4 BAR_1:4 SEVEN_3:2 SPIN:2
            BAR_1:2 WILD:4 SEVEN_2:3 WILD:4 SEVEN_1:4 WILD:4 SEVEN_2:4 WILD:4 BAR_1:4 WILD:4 BAR_2:4
          0 | BLANK:10 SEVEN_2:5 BLANK:8 FG:10 BLANK:8 SEVEN_3:1 BLANK:1 SEVEN_2:1 BLANK:6 BAR_1:6 BLANK:5
            BAR_3:4 BLANK:6 BAR_1:5 BLANK:3 SEVEN_3:2 BLANK:5 BAR_1:5 BLANK:7 SEVEN_1:7 BLANK:5 BAR_2:6
    )");
    // The ANY rows serve mixed lines: SEVEN_3 WILD SEVEN_2 fits no single seven and pays 1.2,
    // while SEVEN_3 WILD SEVEN_3 fits the row that pays 30.
    lines(5, R"(
        SEVEN_3    30   all  SEVEN_3 WILD
        SEVEN_2    20   all  SEVEN_2 WILD
        SEVEN_1    10   all  SEVEN_1 WILD
        SEVEN_ANY  1.2  all  SEVEN_3 SEVEN_2 SEVEN_1 WILD
        BAR_3      10   all  BAR_3 WILD
        BAR_2      5    all  BAR_2 WILD
        BAR_1      2    all  BAR_1 WILD
        BAR_ANY    0.6  all  BAR_3 BAR_2 BAR_1 WILD
    )");
    // FG stands once on each strip, so three in view take one from each reel.
    add(FreeSpins{.When = "ways>=3 FG", .Reels = "free"});
    // A wedge is a factor and its weight. The weights add up to 100, so 10 comes up in 10 of 100
    // turns, and a turn pays 6.5 on average.
    add(Wheel{.When = "any=1 SPIN", .Wedges = "10:10 9:15 8:15 3:10 5:10 4:10 7:15 6:10 2:5", .Stays = 3.5F});
    add(Tips{.Says = R"(
        A SPIN IN FULL VIEW TURNS THE WHEEL
        THREE PALMS IN FULL VIEW WIN 10 FREE SPINS
    )"});
    // Stops count from 0: in WHEEL, stop 10 of the middle strip is its SPIN. A symbol put in
    // before it would shift that number.
    presets(R"(
        777x3: 13 5 5, 77x3: 7 13 7, 7x3: 15 15 19, ANY 7: 13 13 19, BAR3x3: 9 12 11, BAR2x3: 17 1 21
        BAR1x3: 19 19 13, ANY BAR: 9 1 13, FGx3: 3 3 3, WHEEL: 4 10 21
    )");
    presets("free", R"(
        777x3: 5 5 5, 77x3: 7 13 1, 7x3: 15 15 19, ANY 7: 5 13 19, BAR3x3: 9 2 11, BAR2x3: 17 21 21,
        BAR1x3: 19 19 17, ANY BAR: 9 21 17, FGx3: 3 3 3, WHEEL: 4 10 21
    )");
    tell("WILD", "Stands for any seven or bar on a line.");
    tell("FG", "Three of them in full view win 10 free spins, and 10 more in free spins.");
    tell("SPIN", "In full view it turns the wheel above the machine, which pays up to 10 times your bet.");
    returns(0.9349, 0x2ed4181de295a766);
}
