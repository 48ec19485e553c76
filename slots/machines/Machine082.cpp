/*
 * Describes a machine with one line and three prize wheels, one for each reel. Symbols, strips and
 * pays come first, then the wheels with the jackpot between them, then presets, help and the
 * return. The middle wheel leads to the jackpot through the name GRAND, which its wedges and the
 * tier share.
 */
#include "slots/engine/parts/Machine.h"

// One line of seaside pennies. A wheel that shows on a reel turns that reel's own wheel above the machine.
MACHINE(Machine082, "Penny Tandem") {
    look({.Main = "#1f6a6a",
          .Accent = "#ffe8b0",
          .Buttons = "#d8502c",
          .InfoButton = "#2a5aa0",
          .Paper = "#f6f0de",
          .BackgroundMain = "#b8e8f0",
          .Symbols = "WHEEL spokes; WILD tandem; PENNY penny; LAMP bikelamp; HORN hooter; SEVEN color=#d8402c; BAR3 "
                     "color=#1f6a6a; BAR2 color=#1f6a6a; BAR1 color=#1f6a6a",
          .Wheel = "gold @penny #d8502c #1f6a6a; Wheel2 gold @bikelamp #2a8a8a #2a3a7a; Wheel3 gold @hooter #8a2a6a "
                   "#1f6a6a",
          .WheelGuests = "rider rides 200 625 160",
          .Music = "machine_music_carnival",
          .Tunes = "8 25"});
    oldTimer();
    symbols("WHEEL* WILD SEVEN PENNY LAMP HORN BAR3 BAR2 BAR1 BLANK");
    // A WHEEL has a BLANK on both sides, so when it lies one row off the line, a blank is on the
    // line. That is why the wheels below can ask for a WHEEL on the reel, while the help speaks of
    // the line or a blank next to it.
    reels(R"(
          3 | BLANK:36? BAR1:256+ BLANK:36? WILD:50 BLANK:36? HORN:160 BLANK:36? BAR2:180 BLANK:36? SEVEN:80
              BLANK:8 WHEEL:8 BLANK:8 BAR3:150 BLANK:36? LAMP:120 BLANK:36? BAR1:244+ BLANK:36? PENNY:100
              BLANK:36? HORN:150
          7 | BLANK:36? HORN:170 BLANK:36? BAR1:244+ BLANK:36? PENNY:90 BLANK:36? WILD:44 BLANK:36? BAR3:150
              BLANK:4 WHEEL:4 BLANK:4 BAR1:256+ BLANK:36? SEVEN:70 BLANK:36? BAR2:190 BLANK:36? LAMP:110
              BLANK:36? BAR2:160
          17 | BLANK:36? BAR2:180 BLANK:36? LAMP:100 BLANK:36? BAR1:256+ BLANK:36? HORN:150 BLANK:36? SEVEN:60
              BLANK:6 WHEEL:6 BLANK:6 PENNY:80 BLANK:36? BAR3:140 BLANK:36? WILD:40 BLANK:36? BAR1:244+
              BLANK:36? HORN:130
    )");
    lines(1, R"(
        WILD     250  all  WILD
        SEVEN    77   all  SEVEN WILD
        PENNY    50   all  PENNY WILD
        LAMP     30   all  LAMP WILD
        BAR3     25   all  BAR3 WILD
        HORN     15   all  HORN WILD
        BAR2     12   all  BAR2 WILD
        BAR1     4.1  all  BAR1 WILD
        ANY BAR  1.4  all  BAR3 BAR2 BAR1 WILD
    )");
    // A wedge is a prize and its weight. The weights here add up to 143, so 100:1 comes once in
    // 143 turns on average.
    add(Wheel{.When = "any=1 WHEEL on reels 1",
              .Wedges = "5:55 50:1 10:45 25:4 15:30 100:1 40:2 20:5",
              .Title = "THE FRONT WHEEL"});
    // The weights add up to 125, one of them for GRAND. The word has to match the tier in
    // Jackpots.
    add(Wheel{.Name = "Wheel2",
              .When = "any=1 WHEEL on reels 2",
              .Wedges = "15:40 100:2 20:20 50:2 30:10 GRAND:1 10:40 25:10",
              .Title = "THE MIDDLE WHEEL"});
    add(Jackpots{.Tiers = "GRAND 1000 0.001", .CountsAtOnce = true});  // before the third wheel turns
    add(Wheel{.Name = "Wheel3",
              .When = "any=1 WHEEL on reels 3",
              .Wedges = "5:45 100:1 20:20 75:1 10:35 250:1 40:3 50:2",
              .Title = "THE BACK WHEEL"});
    add(Tips{.Says = "A WHEEL ON THE LINE OR BESIDE ITS BLANKS TURNS A GREAT ONE"});
    // The numbers are stops, counted from 0 along each strip. 3 WHEELS stops at 10 11 12: the
    // blank before the WHEEL, the WHEEL itself and the blank after it, so it also tries the wheels
    // beside the line.
    presets(
        "WHEEL: 11 1 1, 3 WHEELS: 10 11 12, JACKPOT: 10 11 12 Wheel2=GRAND, WILD: 3 7 17 mega_win, "
        "SEVEN: 9 15 9 super_win");
    tell("WILD", "The tandem stands for any symbol on the line but wheels.");
    tell("WHEEL",
         "On the line or next to a blank on it, it turns the prize wheel of its reel. Only the middle one has the "
         "Grand Jackpot.");
    returns(0.9324, 0x84adae7d9bd1e5f4);
}
