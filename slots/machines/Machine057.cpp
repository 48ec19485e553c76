/*
 * Sets up a one-line machine with three wheels chained by name. A BONUS in the middle of the last
 * reel turns the first wheel; a wedge that holds another wheel's name hands the turn on to it, and
 * the GRAND wedge of the last one leads to the jackpot tier of that name. Line pays are separate
 * from this, with BALLOON as both wild and top prize.
 */
#include "slots/engine/parts/Machine.h"

// One line at the fair. The ring on the last reel turns the outermost of three rings, each of which may lead to the
// next, and the innermost one to the jackpot.
MACHINE(Machine057, "Ring Toss Stall") {
    look({.Main = "#2a2068",
          .Accent = "#ffe8a0",
          .Buttons = "#d8402c",
          .InfoButton = "#2a9a8a",
          .Paper = "#fdf6e8",
          .BackgroundMain = "#f0a8b8",
          .Symbols = "BONUS ringpeg; BALLOON balloon; FISH goldfish; MILL windmill; SEVEN color=#d8402c; STAR "
                     "color=#e0901a; BAR3 color=#2a2068; BAR2 color=#2a2068; BAR1 color=#2a2068",
          .Wheel = "gold lamps @goldfish #d8402c #2a2068; Ring2 gold lamps #e0508a #2a2068; Ring3 gold @goldfish "
                   "#d8402c #2a2068",
          .WheelGuests = "party rises 70 660 110; party rises 1210 660 110",
          .Music = "machine_music_carnival",
          .Tunes = "5 >10"});
    oldTimer();
    symbols("BONUS* BALLOON SEVEN FISH MILL STAR BAR3 BAR2 BAR1 BLANK");
    // BONUS stands on the third strip only, with 31 of a total weight of 2,054, so the wheels turn
    // about once in 66 spins.
    reels(R"(
          3 | BLANK:39? / BAR2:180 BAR3:140 STAR:200 MILL:170 BALLOON:66 STAR:200 BAR1:230 FISH:130 MILL:140 SEVEN:90
              BAR1:230
          5 | BLANK:39? / FISH:140 STAR:210 SEVEN:80 BAR1:220 STAR:170 BAR2:190 FISH:140 BALLOON:60 BAR3:150 MILL:160
              BAR1:220
          7 | BLANK:39? / BAR3:150 FISH:120 MILL:150 STAR:190 BONUS:31 BAR1:240 SEVEN:90 BALLOON:54 BAR1:240 STAR:190
              BAR2:170
    )");
    // any=1 means exactly one. A single balloon in a line that wins nothing else pays 1, but two
    // balloons and a blank pay nothing.
    lines(1, R"(
        BALLOON    300  all    BALLOON
        SEVEN      100  all    SEVEN BALLOON
        FISH       40   all    FISH BALLOON
        MILL       20   all    MILL BALLOON
        STAR       10   all    STAR BALLOON
        BAR3       18   all    BAR3 BALLOON
        BAR2       10   all    BAR2 BALLOON
        BAR1       6    all    BAR1 BALLOON
        ANY BAR    2    all    BAR3 BAR2 BAR1 BALLOON
        1 BALLOON  1    any=1  BALLOON
    )");
    // These are twelve equal wedges, three of them Ring2, so one turn in four goes on to the next
    // ring.
    add(Wheel{.When = "any=1 BONUS on line", .Wedges = "10 25 10 Ring2 10 50 10 Ring2 10 25 10 Ring2"});
    // The weights add up to 14 and Ring3 has 2 of them, which lets one turn in seven go on.
    add(Wheel{.Name = "Ring2", .Wedges = "100:2 25:2 Ring3:1 25:2 100:2 25:2 Ring3:1 25:2", .Within = "Wheel"});
    // GRAND has 1 of 11. Over all three rings that makes 1/4 x 1/7 x 1/11, or one in 308 turns of
    // the first ring.
    add(Wheel{.Name = "Ring3", .Wedges = "GRAND:1 25:2 75:2 250:2 75:2 25:2", .Within = "Ring2"});
    // The tier must bear the same name as the GRAND wedge above.
    add(Jackpots{.Tiers = "GRAND 1000 0.001", .Keys = "machine057"});
    add(Tips{.Says = "A BONUS ON THE LINE TURNS THE GREAT RINGS"});
    presets("RINGS: 7 1 9, BALLOON: 9 15 15 mega_win, SEVEN: 19 5 13 super_win");
    tell("BALLOON", "On the line it stands for any symbol but the ring, and exactly one gives your bet back.");
    tell("BONUS",
         "In the middle of the last reel it turns the outermost ring. That pays 10 to 50 times your bet, or leads to "
         "the next ring, which pays up to 100 times. The innermost one pays up to 250 times your bet, or the jackpot.");
    returns(0.9325, 0xa4874b97ed969e32);
}
