/*
 * Describes a slot machine as data: its look, symbols, three weighted reels, the pays of one line,
 * and the parts that add the wheel, near misses and help texts. Symbol names and stop numbers tie
 * the tables together, so a symbol that is renamed or moved on a reel has to be followed through
 * the others.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens and bars. Wilds stand in for all of them and pay the win as often as their numbers add up to. A
// WHEEL on the line turns the wheel.
MACHINE(Machine044, "Peppermint Pinwheel") {
    look({.Main = "#064434",
          .Accent = "#fff2b0",
          .Buttons = "#e0182d",
          .InfoButton = "#12805e",
          .BackgroundMain = "#58dca8",
          .Symbols = "H7 red7; M7 orange7; L7 blue7; N7 green7; WHEEL pinwheel",
          .Wheel = "ivory #e0182d #fff2ee",
          .WheelGuests = "vane turns 32 323 146; vane turns 168 419 110; vane turns 1111 414 110; vane turns 1244 "
                         "302 146",
          .Music = "machine_music_candy"});
    symbols("WILD20=20* WILD5=5* WILD4=4* WILD3=3* WILD2=2* H7 M7 L7 N7 BAR3 BAR2 BAR1 WHEEL BLANK");
    group("WILDS", "WILD20 WILD5 WILD4 WILD3 WILD2");
    // Stops in the tables below count these entries from 0, so 2 on the third reel is WHEEL. Its
    // weight is 12 of 377, about one draw in 31.
    reels(R"(
          3 | WILD4:4 WILD2:7 WILD5:2 WILD2:6 WILD3:6 BLANK:20 N7:20 BLANK:15 H7:15 BLANK:15 BAR3:20
            BLANK:5 BAR2:20 BLANK:5 L7:20 BLANK:5 M7:25 BLANK:5 BAR1:25 BLANK:10 H7:10 BLANK:20
          0 | WILD20:3 BLANK:35 BAR3:40 BLANK:10 N7:75 BLANK:25 H7:30 BLANK:12 BAR3:35 BLANK:40 WILD2:12
            BLANK:40 L7:60 BLANK:10 BAR2:75 BLANK:10 BAR1:75 BLANK:15 H7:25 BLANK:25 M7:55 BLANK:35
          3 | WILD4:3 WILD2:5 WHEEL:12 WILD3:5 WILD5:2 BLANK:25 N7:25 BLANK:15 H7:7 BLANK:15 BAR3:35
            BLANK:10 BAR2:35 BLANK:15 L7:30 BLANK:15 M7:20 BLANK:15 BAR1:40 BLANK:15 H7:8 BLANK:25
    )");
    lines(1, R"(
        H7       15  all  H7 WILDS
        M7       12  all  M7 WILDS
        L7       10  all  L7 WILDS
        N7       8   all  N7 WILDS
        BAR3     5   all  BAR3 WILDS
        BAR2     4   all  BAR2 WILDS
        BAR1     3   all  BAR1 WILDS
        ANY_7    3   all  H7 M7 L7 N7 WILDS
        ANY_BAR  1   all  BAR3 BAR2 BAR1 N7 WILDS
    )");
    // H7 WILD2 WILD5 pays 15 * (2 + 5) = 105, where multiplying the wilds would give 150.
    symbolsAddUp();
    // The weights add up to 57110, so 200 comes once in 5711 draws, and a draw is worth about 9.2
    // bets on average.
    add(Wheel{.When = "any=1 WHEEL on line",
              .Wedges = "200:10 100:100 20:3000 15:6000 10:20000 8:10000 5:10000 4:8000",
              .DrawsNear = true});
    add(Landings{.When = "any=1 WHEEL"});
    // Each triple has wilds or H7 on two reels and BLANK on the other: 2 0 5 is WILD5, WILD20,
    // BLANK. If a strip changes, these have to be worked out anew, or they may show wins.
    add(NearMisses{.Chance = 0.04, .Stops = R"(
            2 0 5, 2 6 21, 3 10 5, 1 0 5, 3 6 21, 1 10 7, 0 18 5, 0 0 21, 4 10 9, 4 0 5, 4 18 21, 20 0 5, 8 0 21
            20 10 19, 8 10 9, 2 1 0, 0 21 1, 0 9 0, 3 11 3, 1 1 4, 5 0 8, 21 6 0, 5 10 3, 21 0 20, 7 0 3
    )"});
    // Spin 12 stops at BLANK, BLANK, WHEEL.
    add(WelcomeSpins{.Stops = "12: 7 7 2"});
    add(Suspense{.After = "WILDS WILDS"});
    add(Tips{.Says = "A PINWHEEL ON THE LINE TURNS THE GREAT ONE"});
    add(Greeting{.Symbols = "WILDS H7 M7 L7 N7 BAR3 BAR2 BAR1 WHEEL"});
    presets(R"(
        WHEEL: 2 2 2, H7: 8 6 8, M7: 16 20 16, L7: 14 12 14, N7: 6 4 6, BAR3: 10 8 10, BAR2: 12 14 12, BAR1: 18 16 18
        ANY7: 8 12 16, ANY_BAR: 18 14 10
    )");
    tell("WILD20 WILD5 WILD4 WILD3 WILD2",
         "Stand for any seven or bar on the line and multiply the win. Several add up: 2X and 5X pay 7 times.");
    tell("N7", "Counts as a seven and as a bar.");
    tell("WHEEL", "On the line it turns the wheel above the machine, which pays up to 200 times your bet.");
    returns(0.9357, 0xb1d8604be74063fe);
}
