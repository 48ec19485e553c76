/*
 * Describes a machine whose line pays run beside a second game: CHIP symbols carry values, the
 * meter counts them and banks those values, and a full meter opens the wheel that multiplies the
 * bank. The parts refer to one another by name, such as CHIP and Wheel.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens and bars. Coins that land fill a bank; after so many of them a wheel multiplies and pays it.
MACHINE(Machine081, "Comet Vault") {
    look({.Main = "#20164e",
          .Accent = "#c0a0ff",
          .Buttons = "#e0482e",
          .InfoButton = "#6a3ad0",
          .BackgroundMain = "#ff7a3a",
          .Symbols = "* ink=#120a2a metal=ti; BAR3 ingot3; BAR2 ingot2; BAR1 ingot1; CHIP prize",
          .Wheel = "silver @seven #3a2496 #d84a2a",
          .WheelGuests = "particle/star flies",
          .Music = "machine_music_space",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = "1 5"});
    symbols("BLANK WILD SEVEN BAR1 BAR2 BAR3 CHIP*");
    reels(R"(
         16 | BAR2:13 BLANK:15 BAR1:18 BLANK:15 SEVEN:10 BLANK:12 BAR3:12 BLANK:10 BAR1:17 BLANK:6 WILD:7
            BLANK:6 BAR2:15 BLANK:12 SEVEN:10 BLANK:2 CHIP:4 BLANK:4 WILD:6 BLANK:7 BAR3:11 BLANK:11
         14 | WILD:8 BLANK:8 BAR1:12 BLANK:12 SEVEN:8 BLANK:10 BAR2:12 BLANK:9 BAR3:10 BLANK:3 CHIP:4
            BLANK:3 BAR2:12 BLANK:6 WILD:7 BLANK:6 BAR1:12 BLANK:11 SEVEN:8 BLANK:11 BAR3:10 BLANK:6
          6 | SEVEN:6 BLANK:8 BAR3:12 BLANK:15 BAR2:15 BLANK:3 CHIP:4 BLANK:3 BAR1:18 BLANK:8 WILD:6
            BLANK:6 BAR3:11 BLANK:9 SEVEN:9 BLANK:10 BAR2:12 BLANK:7 WILD:6 BLANK:9 BAR1:15 BLANK:9
    )");
    lines(5, R"(
        WILD     25   all  WILD
        SEVEN    15   all  SEVEN WILD
        BAR3     5    all  BAR3 WILD
        BAR2     3    all  BAR2 WILD
        BAR1     2    all  BAR1 WILD
        ANY_BAR  0.5  all  BAR1 BAR2 BAR3 WILD
    )");
    // Each value is followed by its weight. The weights sum to 7730 and the values times their
    // weights to 5600, so a coin carries about 0.72 on average.
    add(ValuedCoins{.Coin = "CHIP", .Values = "0.2:1600 0.4:1800 0.5:2000 1:1200 1.5:500 2:400 3:150 4:40 5:40"});
    // The factor 2 has two wedges of weight 30 and comes up in 60 of 113 turns, while 10 comes up
    // in 1. The average factor is 330 / 113, about 2.9.
    add(Wheel{.Wedges = "3:30 5:6 2:30 10:1 4:10 6:4 2:30 8:2"});
    add(Meter{.Name = "Bank", .Counts = "CHIP", .Goals = "50 100 150 200 250", .Opens = "Wheel", .Banks = "Coins"});
    add(Tips{.Says = "COINS IN FULL VIEW GO INTO THE BANK"});
    tell("WILD", "Stands for any symbol on a line.");
    tell("CHIP",
         "Each coin in full view pays what is written on it into the bank beside the reels. Once the bar below it is "
         "full, a wheel multiplies the bank by up to 10, and all of it is yours.");
    returns(0.9393, 0x2a2f65bb3bf25719);
}
