/*
 * Defines a game of five lines with a bonus of three chained wheels. WHEEL and WILD both stand on
 * the second reel alone, so a line holds one wild at most and a spin needs just one WHEEL to start
 * the bonus. A wedge that bears the name of another wheel passes the turn on to it instead of
 * paying.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of hearts and bars. A WHEEL anywhere turns up to three wheels, each of which pays more than the last.
MACHINE(Machine228, "Hearts in a Whirl") {
    look({.Main = "#8a0a3e",
          .Accent = "#ffd0d8",
          .Buttons = "#12a88c",
          .InfoButton = "#c23ac8",
          .BackgroundMain = "#e8486a",
          .Symbols = "* ink=#5a0a34; RED red-heart; YELLOW gold-heart; GREEN mint-heart; WHEEL swirl",
          .Wheel = "rose #e8204e #12a07e; Wheel2 rose #12a07e #e8204e; Wheel3 gold #e8204e #a83a98",
          .WheelGuests = "red-heart rises 60 640 80; mint-heart rises 1220 640 80",
          .Music = "machine_music_carnival"});
    symbols("WHEEL WILD RED YELLOW GREEN BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          5 | BLANK:2 BAR1:2 BLANK:1 GREEN:1 BLANK:3 RED:3 BLANK:3 YELLOW:2 BLANK:2 BAR3:3 BLANK:3
            YELLOW:6 BLANK:4 RED:3 BLANK:4 GREEN:7 BLANK:8 BAR2:17 BLANK:7 BAR1:2 BLANK:3 BAR3:10
         11 | BLANK:10 BAR2:16 BLANK:10 GREEN:5 BLANK:9 RED:5 BLANK:5 YELLOW:5 BLANK:3 BAR1:5 BLANK:8
            WILD:8 BLANK:4 BAR3:7 BLANK:3 YELLOW:8 BLANK:6 GREEN:5 BLANK:1 WHEEL:1 BLANK:1 BAR1:9
            BLANK:9 RED:9
          5 | BLANK:16 YELLOW:5 BLANK:5 GREEN:1 BLANK:1 RED:1 BLANK:1 YELLOW:1 BLANK:1 BAR1:5 BLANK:5
            BAR3:4 BLANK:5 BAR1:6 BLANK:3 RED:3 BLANK:3 BAR1:7 BLANK:7 GREEN:7 BLANK:16 BAR2:16
    )");
    lines(5, R"(
        RED       30  all  WILD RED
        YELLOW    20  all  WILD YELLOW
        GREEN     15  all  WILD GREEN
        BAR3      10  all  WILD BAR3
        BAR2      6   all  WILD BAR2
        ANYHEART  3   all  WILD RED YELLOW GREEN
        BAR1      2   all  WILD BAR1
        ANYBAR    1   all  WILD BAR3 BAR2 BAR1
    )");
    // The weights add up to 100, and the two Wheel2 wedges take 60 of them. Wheel3 takes 26 of 100
    // on the second wheel, so 0.6 x 0.26, or 15.6 in 100 bonuses, get to the last one.
    add(Wheel{.When = "any=1 WHEEL",
              .Wedges = "2:5 3:5 5:5 10:5 Wheel2:30 2:5 3:5 5:5 10:5 Wheel2:30",
              .Title = "NEXT TURNS THE NEXT WHEEL"});
    // The name must match the wedge that leads here. This wheel averages 12.1 bets by itself and
    // 0.26 x 65 = 16.9 through the third, 29 in all. The first one thus averages 2 + 0.6 x 29 =
    // 19.4.
    add(Wheel{.Name = "Wheel2", .Wedges = "12:18 15:18 18:18 20:20 Wheel3:26"});
    // No wedge leads further, so the chain ends here.
    add(Wheel{.Name = "Wheel3", .Wedges = "100:10 75:40 50:50"});
    add(Tips{.Says = "A WHEEL IN FULL VIEW TURNS THE FIRST ONE ABOVE"});
    tell("WILD", "Stands for any heart or bar on a line.");
    tell("WHEEL",
         "In full view it turns a wheel above the machine. That pays, or turns the next of three wheels, which pays "
         "more: up to 100 times your bet.");
    returns(0.9245, 0xd554498e4da21320);
}
