/*
 * Starts from Machine186, keeps its jackpots under other keys, and sets its own symbols, strips
 * and pays for the single line.
 */
#include "slots/engine/parts/Machine.h"

// One line by the camp fire. The side reel wins jackpots, whatever the line does.
MACHINE(Machine069, "Painted Caravan") {
    LIKE(Machine186);
    look({.Main = "#4a1440",
          .Accent = "#ffd0a0",
          .Buttons = "#2a8a7a",
          .InfoButton = "#c8642c",
          .Paper = "#fbf0dc",
          .BackgroundMain = "#ffb8a0",
          .Symbols = "WAGON caravan; LAMP lamp; KETTLE kettle; WILD wild; SEVEN color=#a83a7a; BAR3 "
                     "color=#2a7a6a; BAR2 color=#2a7a6a; BAR1 color=#2a7a6a",
          .Music = "machine_music_fiesta",
          .Tunes = "6 10"});
    symbols("WILD WAGON SEVEN LAMP KETTLE BAR3 BAR2 BAR1 BLANK");
    // The slash sets a blank of weight 46 before each symbol. Three WILD, with 50 of 2006, 44 of
    // 2004 and 38 of 1930, come about once in 93,000 spins.
    reels(R"(
          5 | BLANK:46? / KETTLE:150 BAR1:200 WILD:50 KETTLE:150 BAR2:170 LAMP:120 BAR1:200 WAGON:60 BAR3:140 SEVEN:90 BAR2:170
          13 | BLANK:46? / KETTLE:140 BAR2:180 KETTLE:140 BAR1:210 SEVEN:80 BAR3:150 WILD:44 BAR1:210 LAMP:110 BAR2:180 WAGON:54
          17 | BLANK:46? / BAR1:190 KETTLE:130 BAR1:190 LAMP:100 BAR2:170 WAGON:46 BAR3:130 BAR1:190 WILD:38 BAR2:170 SEVEN:70
    )");
    // Where several rows fit, the highest counts: BAR1 WILD BAR1 is BAR1 with 10, while BAR3 WILD
    // BAR1 is only ANY BAR with 2.
    lines(1, R"(
        WILD     500   all  WILD
        WAGON    250   all  WAGON WILD
        SEVEN    120   all  SEVEN WILD
        LAMP     60    all  LAMP WILD
        BAR3     30    all  BAR3 WILD
        KETTLE   30    all  KETTLE WILD
        BAR2     18    all  BAR2 WILD
        BAR1     10    all  BAR1 WILD
        ANY BAR  2     all  BAR3 BAR2 BAR1 WILD
    )");
    // A copy again, so the new keys count only after add().
    auto jackpots = added<Jackpots>();
    jackpots.Keys = "vardo-jackpot-*";
    add(jackpots);
    // Odd stops are symbols and even ones blanks: 5, 13 and 17 are WILD, and three times 0 leaves
    // the line empty beside the jackpot.
    presets("WILD: 5 13 17 mega_win, JACKPOT MEGA: 0 0 0 SideReel=MEGA");
    tell("WILD", "Stands for any symbol on the line.");
    tell("MEGA", "The reel at the left pays the jackpot in its middle, at any bet, even if the line wins nothing.");
    returns(0.9216, 0xaf57f76e5b15a53a);
}
