/*
 * Describes a machine with one line and one or two multiplying side reels, all by tables. The
 * setup is first given for small bets, and what follows fromBet replaces parts of it for larger
 * ones. Strips, nudges and presets refer to each other by stop numbers, so they have to be changed
 * together.
 */
#include "slots/engine/parts/Machine.h"

// One line of spare parts, and a tool rack beside it whose numbers multiply each win. Wilds roll into the line, numbers
// into the rack's middle. Big bets have a second rack, and the numbers of both add up.
MACHINE(Machine017, "Bicycle Repair Five") {
    look({.Main = "#1c4a6a",
          .Accent = "#ffd27a",
          .Buttons = "#e0682a",
          .InfoButton = "#3a9a7a",
          .Paper = "#f4f0e2",
          .BackgroundMain = "#f0d0a8",
          .Symbols =
              "WILD bikewheel; BIKE bicycle; LAMP bikelamp; BELL bikebell; SEVEN color=#d8482a; BAR2 color=#1c4a6a; "
              "BAR1 color=#1c4a6a",
          .Music = "machine_music_clockwork",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD SEVEN BIKE LAMP BELL BAR2 BAR1 BLANK X2=2 X3=3 X4=4 X5=5 X10=10 X25=25");
    // A blank goes before each symbol, which puts the symbols on odd stops: WILD, fifth on the
    // first reel, is at 9.
    reels(R"(
          9 | BLANK:20 / BELL:160 SEVEN:70 BAR1:240 BAR2:200 WILD:40 LAMP:120 BAR1:216 BELL:144 LAMP:108 BIKE:80
              BAR2:180
          3 | BLANK:20 / BAR2:200 BIKE:74 SEVEN:64 LAMP:110 BAR1:240 BAR2:180 BELL:148 WILD:36 BAR1:216 BELL:132
              LAMP:100
         13 | BLANK:20 / LAMP:100 WILD:34 BAR2:200 BAR1:240 BIKE:68 BELL:134 BAR2:180 LAMP:90 SEVEN:58 BAR1:216
              BELL:120
    )");
    reels("rack", R"(
          9 | BLANK:5 X10:3 BLANK:30 X3:15 BLANK:3 X5:3 BLANK:3 X2:15 BLANK:3 X10:1 BLANK:2 X4:12 BLANK:3 X3:3 BLANK:3
              X5:6 BLANK:8 X2:8 BLANK:8 X3:10 BLANK:5 X4:5
    )");
    reels("second-rack", R"(
          0 | BLANK:1 X25:0 BLANK:0 X3:0 BLANK:0 X5:0 BLANK:0 X2:0 BLANK:0 X25:0 BLANK:0 X4:0 BLANK:0 X3:0 BLANK:0 X5:0
              BLANK:0 X2:0 BLANK:0 X3:0 BLANK:0 X4:0
    )");
    lines(1, R"(
        WILD     100  all  WILD
        SEVEN    50   all  SEVEN WILD
        BIKE     35   all  BIKE WILD
        LAMP     12   all  LAMP WILD
        BELL     4    all  BELL WILD
        BAR2     3    all  BAR2 WILD
        BAR1     2    all  BAR1 WILD
        ANY BAR  0.5  all  BAR2 BAR1 WILD
    )");
    add(Nudges{.Symbols = "WILD"});
    // Each pair leads from a blank to the number next to it, with stops counted from 0. From 8 and
    // from 10 the rack rolls to 9, an X10, and from 0 back around to 21, an X4. The blanks at 2,
    // 16 and 18 have no pair and stay.
    add(SideReel{.Name = "Rack", .Reel = "rack", .Nudges = "0:21 4:5 6:5 8:9 10:9 12:13 14:13 20:21"});
    add(SideReel{.Name = "SecondRack",
                 .Reel = "second-rack",
                 .AddsTo = "Rack",
                 .Nudges = "0:21 4:5 6:5 8:9 10:9 12:13 14:13 20:21"});
    // For NUDGES, 8 and 16 are blanks beside a WILD and 11 is a BELL, so two wilds roll in and
    // complete a win of bells.
    presets("WILD: 9 15 3 mega_win, NUDGES: 8 16 11 big_win, SEVEN: 3 5 17 super_win, BIKE: 19 3 9 super_win");
    tell("WILD", "Stands for any symbol on the line. Above or below a blank on the line, it rolls into it.");
    tell("X10",
         "A number in the middle of the reel at the left multiplies your win. From bets of 5,000 on there are two such "
         "reels, and their numbers add up.");
    returns(0.9311, 0x6d2220305ab0f6ba);

    // From here on only the differences for bets of 5,000 and more are given. The pays are about
    // halved because two racks add up: sevens with X3 and X5 bring 25 * (3 + 5) = 200.
    fromBet(5000);
    // The order of symbols is the same as in the strip for smaller bets and only the weights
    // differ, so the pairs in Nudges fit both.
    reels("second-rack", R"(
          9 | BLANK:5 X25:1 BLANK:30 X3:15 BLANK:5 X5:3 BLANK:5 X2:15 BLANK:2 X25:1 BLANK:1 X4:12 BLANK:3 X3:3 BLANK:3
              X5:7 BLANK:8 X2:8 BLANK:8 X3:10 BLANK:5 X4:5
    )");
    lines(1, R"(
        WILD     50   all  WILD
        SEVEN    25   all  SEVEN WILD
        BIKE     16   all  BIKE WILD
        LAMP     7    all  LAMP WILD
        BELL     2    all  BELL WILD
        BAR2     1.5  all  BAR2 WILD
        BAR1     1    all  BAR1 WILD
        ANY BAR  0.25 all  BAR2 BAR1 WILD
    )");
    returns(0.9315, 0xbffc01e800fe5d76);
}
