/*
 * Sets up three reels with one line, and beside them a small reel that pays jackpots whether the
 * line wins or not. The two meet at the third reel, where a medal with a number multiplies the
 * line's win as well as the jackpot. Plain and numbered medals are in one group, so they complete
 * lines alike.
 */
#include "slots/engine/parts/Machine.h"

// One line of honours. The side reel strikes jackpots, and a medal with a number in the last drum's middle multiplies
// them.
MACHINE(Machine221, "Medal Engraver") {
    look({.Main = "#1c2a5c",
          .Accent = "#ffe4a8",
          .Buttons = "#b8342c",
          .InfoButton = "#a8741c",
          .Paper = "#f2ecdc",
          .BackgroundMain = "#e8d0a0",
          .Symbols =
              "WILD medal; WILD2X medal2; WILD5X medal5; CUP cup; LAUREL laurel; ROSETTE rosette; GRAVER graver; "
              "SEVEN color=#b8283a; BAR3 color=#1c3a7a; BAR2 color=#1c3a7a; BAR1 color=#1c3a7a",
          .Music = "machine_music_classic",
          .Tunes = ">1 >5 15"});
    oldTimer();
    symbols(R"(
        WILD WILD2X=2 WILD5X=5 CUP SEVEN LAUREL ROSETTE GRAVER BAR3 BAR2 BAR1 BLANK
        MINI MINOR MAJOR GRAND MEGA BLANKJPR
    )");
    group("MEDALS", "WILD WILD2X WILD5X");
    reels(R"(
          3 | BLANK:21? / BAR1:245+ WILD:36 ROSETTE:130 BAR2:170 CUP:60 GRAVER:150 BAR3:140 LAUREL:100 BAR1:221+
              SEVEN:70 GRAVER:140
          9 | BLANK:21? / GRAVER:150 BAR1:233+ SEVEN:66 BAR2:180 WILD:34 LAUREL:90 BAR3:130 ROSETTE:120 BAR1:233+
              CUP:54 BAR2:150
          13 | BLANK:21? / BAR2:170 WILD2X:30 GRAVER:140 BAR1:246+ CUP:44 ROSETTE:110 WILD5X:8 BAR3:140 SEVEN:56
              BAR1:210+ LAUREL:80
    )");
    // The weights sum to 94,642, of which 1,642 lie on jackpots, so about one spin in 58 hits one.
    // MEGA has 2 of them, about one spin in 47,000.
    reels("medals", R"(
          6 | MINI:550 BLANKJPR:9000 GRAND:10 BLANKJPR:9000 MINOR:200 BLANKJPR:12000 MEGA:1 BLANKJPR:12000 MAJOR:60
              BLANKJPR:5000 MINI:550 BLANKJPR:8000 GRAND:10 BLANKJPR:8000 MINOR:200 BLANKJPR:12000 MEGA:1
              BLANKJPR:12000 MAJOR:60 BLANKJPR:6000
    )");
    // Three medals pay 500, and 2,500 if the last one is WILD5X.
    lines(1, R"(
        MEDALS   500  all  MEDALS
        CUP      200  all  CUP MEDALS
        SEVEN    100  all  SEVEN MEDALS
        LAUREL   60   all  LAUREL MEDALS
        ROSETTE  40   all  ROSETTE MEDALS
        GRAVER   20   all  GRAVER MEDALS
        BAR3     25   all  BAR3 MEDALS
        BAR2     12   all  BAR2 MEDALS
        BAR1     5.8  all  BAR1 MEDALS
        ANY BAR  1.4  all  BAR3 BAR2 BAR1 MEDALS
    )");
    symbolsMultiply();
    add(Jackpots{.Tiers = "MINI 5, MINOR 15, MAJOR 25, GRAND 100 0.001, MEGA 500 0.001"});
    // Reels count from 1 here: 3 is the last, the only one whose strip has WILD2X and WILD5X. A
    // MAJOR of 25 beside WILD5X pays 125.
    add(SideReel{.Reel = "medals", .JackpotTimesFrom = 3});
    add(Tips{.Says = "THE SMALL REEL PAYS THE JACKPOT IN ITS MIDDLE"});
    // After the stops, a part's name and a symbol set the small reel too.
    presets(
        "MEDALS: 3 9 13 mega_win, CUP: 9 19 9 super_win, LAUREL: 15 11 21 big_win, MEDAL 5X: 0 0 13, "
        "MAJOR 5X: 0 0 13 SideReel=MAJOR");
    tell("WILD", "Medals stand for any symbol on the line.");
    tell("WILD2X WILD5X", "Those of the last reel also pay 2 or 5 times the win, and as much for a jackpot.");
    tell("MEGA", "The side reel pays the jackpot in its middle, with every spin and every bet.");
    returns(0.9249, 0x32c8b3fe67cd08b4);
}
