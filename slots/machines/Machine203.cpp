/*
 * Sets up five lines, and free spins in which pigs pay prizes instead of winning more spins. Three
 * BONUS switch to the strips named fair, where each reel has an amount that it pays when a pig
 * shows on it. SBONUS pays as well and then raises the amounts, so what a pig is worth depends on
 * the spins before. The part after forOthers puts other base strips in place and restates nothing
 * else but the return figure.
 */
#include "slots/engine/parts/Machine.h"

// Five lines on a country fair. Three pigs win free spins, in which each reel has a prize of its own for the next pig.
MACHINE(Machine203, "Prize Pig Fair") {
    look({.Main = "#b83026",
          .Accent = "#fff0b8",
          .Buttons = "#2a6ac8",
          .InfoButton = "#4a9a3a",
          .Paper = "#fbf6e6",
          .BackgroundMain = "#8ac8f0",
          .FreeGameMain = "#f0b0b8",
          .Symbols = "WILD strawhat; BONUS pig; SBONUS goldpig; ROSETTE rosette; CHURN churn; PIE fairpie; CORN corn; "
                     "HORSESHOE color=#6a4a8a; APPLE cherry color=#c8283a; CLOVER color=#3a8a3a",
          .Music = "machine_music_saloon",
          .Tunes = ">6 15"});
    oldTimer();
    symbols("WILD BONUS* SBONUS* ROSETTE CHURN PIE CORN HORSESHOE APPLE CLOVER");
    reels(R"(
          6 | CLOVER:170 CORN:110 APPLE:150 BONUS:70 HORSESHOE:130 PIE:90 CLOVER:160 ROSETTE:50 APPLE:150 CHURN:70
              CLOVER:170 HORSESHOE:120 CORN:100 WILD:71? APPLE:140
          2 | APPLE:150 PIE:90 CLOVER:170 HORSESHOE:130 CHURN:70 APPLE:140 BONUS:70 CLOVER:160 CORN:110 ROSETTE:44
              HORSESHOE:120 APPLE:150 WILD:64? CLOVER:170 CORN:90 PIE:80
          5 | HORSESHOE:130 CLOVER:170 CORN:100 APPLE:150 ROSETTE:40 CLOVER:160 PIE:80 APPLE:140 WILD:56?
              HORSESHOE:120 BONUS:70 CLOVER:170 CHURN:60 APPLE:150 CORN:90
    )");
    // Only the middle reel has a golden pig.
    reels("fair", R"(
          6 | CLOVER:190 CORN:90 APPLE:160 HORSESHOE:140 ROSETTE:24 BONUS:30 CHURN:36 CLOVER:180 PIE:70 APPLE:160
              HORSESHOE:130 WILD:20 CORN:80
          2 | APPLE:160 PIE:70 CLOVER:190 HORSESHOE:140 CHURN:32 BONUS:26 ROSETTE:22 APPLE:160 CLOVER:180 CORN:90
              WILD:14 SBONUS:10 CHURN:16 HORSESHOE:130
          5 | HORSESHOE:140 CLOVER:190 CORN:80 APPLE:160 PIE:60 CLOVER:180 ROSETTE:22 BONUS:32 CHURN:36 APPLE:160
              HORSESHOE:130 WILD:16
    )");
    lines(5, R"(
        WILD       80   all  WILD
        ROSETTE    12   all  ROSETTE WILD
        CHURN      5    all  CHURN WILD
        PIE        3    all  PIE WILD
        CORN       2    all  CORN WILD
        HORSESHOE  1.6  all  HORSESHOE WILD
        APPLE      1    all  APPLE WILD
        CLOVER     0.4  all  CLOVER WILD
    )");
    // BONUS is on the strips for these spins, too, so it is More that keeps three pigs from adding
    // spins.
    add(FreeSpins{.When = "any=3 BONUS", .More = "none", .Reels = "fair"});
    // A prize is drawn for each reel by weight. The weights add up to 314, with 110 each for 5 and
    // 10 and 1 for 250, and the average is about 12. After a golden pig, prizes of 5, 10 and 15
    // are 10, 20 and 30.
    add(ReelPrizes{
        .Drawn = "5:110 10:110 15:50 20:25 25:12 50:5 100:1 250:1", .RaisesNone = "BONUS", .RaisesAll = "SBONUS"});
    presets("3 PIGS: 3 6 10 free_game, WILD: 13 12 8 mega_win, ROSETTES: 7 9 4 super_win, CHURNS: 9 4 12 big_win");
    tell("WILD", "Stands for any symbol on a line except pigs.");
    tell("BONUS",
         "Three pigs anywhere win 10 free spins. In these they win no further spins, but each reel has a prize of 5 to "
         "250 times your bet, and pays it whenever a pig is in sight on it.");
    tell("SBONUS", "A golden pig pays the prize of its reel, too, and doubles all three for the spins that are left.");
    returns(0.9300, 0x8649d5ba3bc1ee18);

    forOthers(1);
    // The symbols stand in the same order as in the first base strips, so the presets still fit.
    // WILD weighs about four times as much, 282 for 71 on the first reel, and BONUS 90 for 70,
    // which goes with a return figure above 1.
    reels(R"(
          6 | CLOVER:170 CORN:110 APPLE:150 BONUS:90 HORSESHOE:130 PIE:90 CLOVER:160 ROSETTE:60 APPLE:150 CHURN:70
              CLOVER:170 HORSESHOE:120 CORN:100 WILD:282? APPLE:140
          2 | APPLE:150 PIE:90 CLOVER:170 HORSESHOE:130 CHURN:70 APPLE:140 BONUS:90 CLOVER:160 CORN:110 ROSETTE:54
              HORSESHOE:120 APPLE:150 WILD:258? CLOVER:170 CORN:90 PIE:80
          5 | HORSESHOE:130 CLOVER:170 CORN:100 APPLE:150 ROSETTE:50 CLOVER:160 PIE:80 APPLE:140 WILD:233?
              HORSESHOE:120 BONUS:90 CLOVER:170 CHURN:60 APPLE:150 CORN:90
    )");
    returns(1.2042, 0x2ec6434b5f0882c0);
}
