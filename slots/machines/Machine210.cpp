/*
 * Sets up a machine with three reels and five lines by declarations alone: looks, reels, prizes,
 * help texts and presets. Gold is paid by two line rules and by its count anywhere, and the texts
 * for players repeat these prizes, so both have to change together.
 */
#include "slots/engine/parts/Machine.h"

// Five lines in the sleeping car. Gold pays wherever it shows, and most on the middle line.
MACHINE(Machine210, "Night Sleeper Gold") {
    look({.Main = "#14203c",
          .Accent = "#ffd98a",
          .Buttons = "#a83a3a",
          .InfoButton = "#3a6a8a",
          .Paper = "#f2ead8",
          .BackgroundMain = "#8898c8",
          .Symbols = "GOLD goldbar; SEVEN color=#a83a3a; CASE suitcase color=#8a4a2a; LAMP lamp color=#b87a1c; TICKET "
                     "pass; BAR3 color=#14203c; BAR2 color=#14203c; BAR1 color=#14203c",
          .Music = "machine_music_night",
          .Tunes = "5 15"});
    oldTimer();
    symbols("GOLD SEVEN CASE LAMP TICKET BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:100 / BAR1:200 SEVEN:70 BAR2:160 GOLD:33? TICKET:150 CASE:100 BAR3:140 LAMP:110 BAR2:160 BAR1:200
              TICKET:130
          3 | BLANK:100 / BAR2:170 GOLD:33? BAR1:200 CASE:90 BAR3:140 LAMP:110 TICKET:140 SEVEN:60 BAR2:160 LAMP:90
              BAR1:180
          3 | BLANK:100 / TICKET:130 CASE:80 BAR1:200 BAR2:170 LAMP:100 SEVEN:50 BAR3:140 GOLD:33? BAR1:190 TICKET:120
              LAMP:80
    )");
    // The text for players promises 2,000 in all for gold on the middle line, not 2,000 plus the
    // 500 and 50 of the other gold rules.
    lines(1, "MIDDLE GOLD 2000 all GOLD").alone();
    lines(5, "GOLD 500 all GOLD").alone();
    lines(5, R"(
        SEVEN    40   all  SEVEN
        CASE     20   all  CASE
        LAMP     10   all  LAMP
        TICKET   6    all  TICKET
        BAR3     6    all  BAR3
        BAR2     3    all  BAR2
        BAR1     1.6  all  BAR1
        ANY BAR  0.6  all  BAR3 BAR2 BAR1
    )");
    // The prize is for the count, not for each gold: two pay 10, not twice 2.
    anywhere(R"(
        3 GOLD  50  any=3  GOLD
        2 GOLD  10  any=2  GOLD
        1 GOLD  2   any=1  GOLD
    )");
    add(Tips{.Says = "GOLD PAYS IN THE MIDDLE OF ITS REEL OR BESIDE A BLANK THERE"});
    // Stops count from 0, with a blank before each symbol: on the first reel stop 7 is the fourth
    // symbol, GOLD. Moving symbols on the reels moves what the presets show.
    presets("GOLD: 7 3 15 mega_win, CASE: 11 7 3 big_win");
    tell("GOLD",
         "One stack of gold in the middle of its reel, or next to a blank there, pays 2, two pay 10, three pay 50 "
         "times your bet. Three on a line pay 500 in all, on the middle line 2,000.");
    returns(0.9287, 0xc901e402d9a1edb7);
}
