/*
 * Sets up a one-line machine with a bonus wheel by declarations alone. The line pays for symbols,
 * with DROP as the wild one, while WHEEL on the third reel starts a part of its own that pays by
 * wedges. The texts for players repeat these rules and have to follow them.
 */
#include "slots/engine/parts/Machine.h"

// One line of pipes and pumps. The handwheel on the last reel opens the great one, which turns on and on until a wedge
// comes again.
MACHINE(Machine212, "Waterworks Wheel") {
    look({.Main = "#0e3a44",
          .Accent = "#c8f4ff",
          .Buttons = "#c8503a",
          .InfoButton = "#c8901c",
          .Paper = "#f4f8f2",
          .BackgroundMain = "#d0ecf0",
          .Symbols = "WHEEL handwheel; DROP drop; GAUGE gauge; PUMP pump; TAP tap; SEVEN color=#c8402c; BAR3 "
                     "color=#14646a; BAR2 color=#14646a; BAR1 color=#14646a",
          .Wheel = "copper @gauge #0e6a74 #c8503a",
          .WheelGuests = "water flies; hub turns 271 176 108; hub turns 1008 176 108",
          .Music = "machine_music_clockwork",
          .Tunes = "10 25"});
    oldTimer();
    symbols("WHEEL* DROP SEVEN GAUGE PUMP TAP BAR3 BAR2 BAR1 BLANK");
    // The third reel is written out in full because the blanks around WHEEL have 8 instead of 49.
    // On the other two the blank before the slash goes in front of each symbol.
    reels(R"(
          3 | BLANK:49? / SEVEN:80 BAR1:230 PUMP:140 BAR2:180 TAP:190 BAR1:230 GAUGE:110 TAP:190 PUMP:140 DROP:60
              BAR3:150
          5 | BLANK:49? / GAUGE:120 BAR3:160 TAP:180 GAUGE:120 BAR1:220 DROP:52 BAR2:190 PUMP:150 BAR1:220 SEVEN:70
              BAR2:190
          7 | BLANK:8 WHEEL:18 BLANK:8 SEVEN:80 BLANK:49? BAR3:140 BLANK:49? TAP:200 BLANK:49? BAR2:170 BLANK:49?
              BAR1:240 BLANK:49? TAP:200 BLANK:49? GAUGE:100 BLANK:49? PUMP:140 BLANK:49? DROP:48 BLANK:49?
              BAR1:240
    )");
    // WHEEL is in no row, so with it on the line only 1 DROP can pay. That row wants exactly one:
    // two DROPs and a WHEEL win nothing on the line.
    lines(1, R"(
        DROP     700  all    DROP
        SEVEN    150  all    SEVEN DROP
        GAUGE    50   all    GAUGE DROP
        PUMP     25   all    PUMP DROP
        TAP      12   all    TAP DROP
        BAR3     20   all    BAR3 DROP
        BAR2     12   all    BAR2 DROP
        BAR1     7    all    BAR1 DROP
        ANY BAR  2    all    BAR3 BAR2 BAR1 DROP
        1 DROP   1    any=1  DROP
    )");
    // There are twelve wedges, so one must come up again by the 13th turn at the latest. DOUBLE
    // acts only on what follows: 10, DOUBLE, 5 make 10 + 10 = 20.
    add(Wheel{.When = "any=1 WHEEL",
              .Wedges = "DOUBLE:30 10:50 2:75 100:1 5:80 50:3 DOUBLE:30 15:25 5:80 250:1 2:75 25:16",
              .TurnsOn = true});
    add(Tips{.Says = "HANDWHEELS COUNT ON THE LINE OR BESIDE ITS BLANKS"});
    // WHEEL stops on TAP, PUMP and the wheel, so that no line win mixes with it.
    presets("WHEEL: 9 15 1, JACKPOT: 9 5 1 Wheel=all, DROP: 19 11 19 mega_win, SEVEN: 1 19 3 super_win");
    tell("DROP", "On the line it stands for any symbol but the handwheel, and exactly one gives your bet back.");
    tell("WHEEL",
         "On the last reel, on the line or next to a blank there, it turns the great handwheel, which pays wedge after "
         "wedge until it stops on one for the second time. DOUBLE doubles all that is still to come.");
    returns(0.9283, 0x7751ecd015c3bb65);
}
