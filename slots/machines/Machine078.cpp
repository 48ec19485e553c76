/*
 * Describes a whole machine as a list of parts: look, symbols, weighted reels, pays, wheels and
 * jackpots. QH is drawn as a sheep and WHEEL as a moon. Names tie the parts together, as when a
 * wedge names a jackpot or the next wheel, and the lists of stops rely on the order of the symbols
 * on each reel.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens and bars. Five sheep or more win a jackpot, and three moons turn wheel after wheel.
MACHINE(Machine078, "Nine Sleepy Sheep") {
    look({.Main = "#2c2c7a",
          .Accent = "#d8e4ff",
          .Buttons = "#d860a0",
          .InfoButton = "#3a9ab8",
          .BackgroundMain = "#a8b8ff",
          .FreeGameMain = "#ffb0e0",
          .Symbols = "* ink=#14143c; QH sheep; WHEEL moon",
          .Wheel = "silver #3c3ca0 #d860a0; Wheel2 silver #6a4ad0 #d860a0; Wheel3 gold #2a7ac8 #d860a0",
          .WheelGuests = "sheep hops 70 655 110; sheep hops 290 665 90; sheep hops 1190 655 110",
          .Music = "machine_music_night"});
    symbols("BLANK BAR2 BAR3 H7 L7 M7 QH* WHEEL* WILD1X WILD2X=2 WILD5X=5");
    group("WILDS", "WILD1X WILD2X WILD5X");
    // Each entry is a symbol and its weight. Each strip has 22 places, counted from 0 and joined
    // end to end. A symbol added or taken out shifts the stops listed in NearMisses, WelcomeSpins
    // and presets.
    reels(R"(
          1 | QH:15 QH:10 QH:10 BLANK:10 WILD1X:10 BLANK:10 BAR3:10 BLANK:16 BAR2:12 BLANK:11 H7:25 BLANK:10 L7:10
              BLANK:30 WHEEL:30 BLANK:30 M7:20 BLANK:10 WILD2X:10 BLANK:10 BAR2:26 BLANK:10
         11 | BLANK:8 WILD1X:15 BLANK:8 M7:24 BLANK:8 H7:15 BLANK:8 BAR3:16 BLANK:10 BAR2:20 BLANK:30 WHEEL:30
              BLANK:30 BAR2:24 BLANK:15 WILD5X:13 BLANK:15 L7:20 BLANK:6 QH:10 QH:15 QH:10
          5 | H7:16 BLANK:14 BAR3:15 BLANK:16 QH:10 QH:10 QH:15 BLANK:10 BAR2:21 BLANK:20 M7:19 BLANK:10 BAR3:15
              BLANK:10 WILD1X:30 BLANK:20 WHEEL:20 BLANK:20 WILD2X:30 BLANK:5 L7:30 BLANK:14
    )");
    lines(5, R"(
        H7       3    all  H7 WILDS
        M7       2    all  M7 WILDS
        L7       1.4  all  L7 WILDS
        BAR3     1    all  BAR3 WILDS
        BAR2     0.6  all  BAR2 WILDS
        ANY_7    0.4  all  H7 M7 L7 WILDS
        ANY_BAR  0.2  all  BAR2 BAR3 WILDS
    )");
    // Nine is the most there can be: each reel has just three QH, side by side.
    anywhere(R"(
        MEGA   1000  any=9  QH
        GRAND  100   any=8  QH
        MAJOR  60    any=7  QH
        MINOR  30    any=6  QH
        MINI   10    any=5  QH
    )");
    // WILD1X has no factor, so it only stands in. H7 H7 WILD2X pays 3 x 2 = 6.
    symbolsMultiply();
    awaits("any>=5 QH thrilling 3");
    // The weights add up to 47000, so a turn leads to Wheel2 in 6000 of 47000 cases, about 13 in
    // 100. Wheel2 and Wheel3 have no When of their own and are reached through the wedges that
    // name them.
    add(Wheel{.When = "any=3 WHEEL",
              .Wedges = "2:1000 3:8000 4:9000 5:9000 7:8000 10:5000 MINI:1000 Wheel2:6000",
              .TurnsOn = true,
              .Title = "TURNS UNTIL A PRIZE COMES AGAIN"});
    add(Wheel{.Name = "Wheel2",
              .Wedges = "7:1000 8:1000 9:8000 10:9000 15:10000 20:9000 MINI:5000 MINOR:1000 MAJOR:200 Wheel3:3000",
              .TurnsOn = true,
              .Title = "TURNS UNTIL A PRIZE COMES AGAIN"});
    // No wedge leads on from here. MEGA has a weight of 100 out of 24300, or 1 in 243.
    add(Wheel{.Name = "Wheel3",
              .Wedges = "10:1000 15:1000 20:5000 25:1000 35:3000 50:2000 75:1000 MINI:5000 MINOR:4000 MAJOR:1000 "
                        "GRAND:200 MEGA:100",
              .TurnsOn = true,
              .Title = "TURNS UNTIL A PRIZE COMES AGAIN"});
    add(Jackpots{.Tiers = "MINI 10 0.0005, MINOR 30 0.0015, MAJOR 60 0.0015, GRAND 100 0.005, MEGA 1000 0.005"});
    add(CountedSymbols{.Symbol = "QH"});
    add(NearMisses{.Chance = 0.04,
                   .Stops = "3 0 4, 1 6 21, 3 10 5, 1 0 18, 1 6 21, 1 10 16, 0 18 7, 0 0 14, 4 15 5, 4 0 5, 4 18 5, "
                            "20 20 16, 8 0 21, 20 10 16, 14 10 14, 2 19 0, 0 21 1, 0 15 2, 3 11 16, 1 1 18, 5 20 7, "
                            "21 20 1, 5 15 5, 21 0 3, 14 15 5",
                   .HoldsBack = true});
    // WHEEL stands at these three stops, so this spin turns the wheel.
    add(WelcomeSpins{.Stops = "25: 14 11 16"});
    add(Tips{.Says = "COUNT YOUR SHEEP: FIVE OR MORE, WHEREVER THEY LIE, WIN A JACKPOT"});
    add(Greeting{.Symbols = "QH WHEEL WILDS H7", .IsBeforeMusic = true});
    // QUICK_HITS x7 uses the join of the strips: stop 0 on the first reel shows two QH, stop 21 on
    // the second shows two, and stop 5 on the third shows three.
    presets(R"(
        H7: 10 5 0, M7: 16 3 10, L7: 12 17 20, ALL_WILDS: 4 15 18, BAR3: 6 7 2, BAR2: 20 9 8, ANY_7: 10 3 20
        ANY_BAR: 20 7 8, MACHINE078S: 14 11 16, QUICK_HITS x5: 21 21 4, QUICK_HITS x7: 0 21 5, QUICK_HITS x9: 1 20 5
    )");
    tell("WILD1X WILD2X WILD5X", "Stand for any seven or bar on a line. 2X and 5X multiply its win.");
    tell("QH", "Count your sheep: five, six, seven, eight or nine of them, wherever they lie, win a jackpot.");
    tell("WHEEL",
         "One on each reel turns the wheel, again and again, until it stops on a prize that you already have. NEXT "
         "leads to a better wheel.");
    returns(0.9285, 0xd13a011dc058330a);
}
