/*
 * Sets up a one-line game with a wheel that a single symbol on the last reel turns. SPARK is
 * listed in every pay and so stands for the other symbols, but BONUS is in none, so a spin that
 * turns the wheel wins nothing on the line besides. The return at the end covers both, and depends
 * on the pays, the strips and the wedges alike.
 */
#include "slots/engine/parts/Machine.h"

// One line of blades, which wins often. The grindstone in the middle of the last reel turns the great stone on the
// cart.
MACHINE(Machine032, "Knife Grinder's Spark") {
    look({.Main = "#3a3048",
          .Accent = "#ffc46a",
          .Buttons = "#b8402c",
          .InfoButton = "#3a6a9a",
          .Paper = "#f4ecdc",
          .BackgroundMain = "#f0a070",
          .Symbols = "BONUS grindstone; SPARK spark; SHEARS shears; CLEAVER cleaver; KNIFE penknife; SEVEN "
                     "color=#b8342c; BAR3 color=#3a3048; BAR2 color=#3a3048; BAR1 color=#3a3048",
          .Wheel = "iron @shears #b8402c #4a4060",
          .WheelGuests = "particle/spark flies",
          .Music = "machine_music_saloon",
          .Tunes = "4 12 40"});
    oldTimer();
    symbols("BONUS* SPARK SEVEN CLEAVER SHEARS KNIFE BAR3 BAR2 BAR1 BLANK");
    // BONUS is only on the last strip, at stop 15, as blanks take the even stops. It has 72 of a
    // weight of 1,830, so it comes to the line about once in 25 spins.
    reels(R"(
          3 | BLANK:18? / SEVEN:80 BAR1:230 KNIFE:210 SHEARS:170 BAR1:230 BAR3:150 SPARK:70 KNIFE:210 SHEARS:160
              CLEAVER:120 BAR2:190
          5 | BLANK:18? / CLEAVER:130 SPARK:60 BAR3:170 BAR2:180 SEVEN:90 BAR1:240 KNIFE:220 CLEAVER:110 BAR2:180
              SHEARS:150 KNIFE:220
          7 | BLANK:18? / BAR2:180 BAR1:220 KNIFE:200 SPARK:50 SHEARS:160 CLEAVER:110 KNIFE:200 BONUS:72 SEVEN:70
              BAR1:220 BAR3:150
    )");
    lines(1, R"(
        SPARK    250  all  SPARK
        SEVEN    70   all  SEVEN SPARK
        CLEAVER  25   all  CLEAVER SPARK
        SHEARS   12   all  SHEARS SPARK
        KNIFE    6    all  KNIFE SPARK
        BAR3     12   all  BAR3 SPARK
        BAR2     7    all  BAR2 SPARK
        BAR1     4    all  BAR1 SPARK
        BLADES   2    all  CLEAVER SHEARS KNIFE SPARK
        ANY BAR  1.5  all  BAR3 BAR2 BAR1 SPARK
    )");
    // The wedges weigh 474 in all, and prizes times weights make 5,200, so a turn pays about 11
    // bets. At one turn in 25 spins this is 0.43 of the bet, nearly half of the return.
    add(Wheel{.When = "any=1 BONUS on line",
              .Wedges = "5:50 50:5 5:50 10:100 100:3 10:100 5:50 50:5 5:50 15:30 500:1 15:30"});
    add(Tips{.Says = "A GRINDSTONE ON THE LINE TURNS THE GREAT ONE"});
    presets("WHEEL: 1 13 15, SPARK: 13 3 7 mega_win, SEVEN: 1 9 17 super_win, CLEAVER: 19 1 11 big_win");
    tell("SPARK", "Stands for any symbol on the line but the grindstone.");
    tell("BONUS", "In the middle of the last reel it turns the great grindstone, which pays 5 to 500 times your bet.");
    returns(0.9284, 0x18a2f545218a8b16);
}
