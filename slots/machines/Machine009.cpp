/*
 * Sets up a five-line slot whose free spins run on one of four other sets of strips. A bonus on
 * the last reel's middle row draws the set, and HeldWilds then keeps reels wild while these spins
 * last. Three of the sets are the base strips with more wilds on one reel each, so a change to the
 * base strips usually has to be made in them as well.
 */
#include "slots/engine/parts/Machine.h"

// Five lines between the vines. A cart of grapes opens free spins on one of four terraces, where each vine that bears
// fruit keeps its reel wild to the last of them.
MACHINE(Machine009, "Vineyard Terraces") {
    look({.Main = "#5a2450",
          .Accent = "#e8ffb0",
          .Buttons = "#6a8a2c",
          .InfoButton = "#c8702a",
          .Paper = "#f6eedc",
          .BackgroundMain = "#f8d8a0",
          .FreeGameMain = "#ffd0c0",
          .Symbols =
              "WILD vine; BONUS cart; BOTTLE bottle; GLASS glass; PRESS press; CORK cork; BAR3 color=#5a2450; BAR2 "
              "color=#5a2450; BAR1 color=#5a2450",
          .Music = "machine_music_saloon",
          .Tunes = ">10",
          .FeaturesTurnQuietly = true});
    oldTimer();
    symbols("WILD BONUS* BOTTLE GLASS PRESS CORK BAR3 BAR2 BAR1");
    // Only the last reel has a bonus, with 186 of 10306 in weight, so about one spin in 55 opens
    // the free spins. It has no row in the pay table and breaks a line that runs through it.
    reels(R"(
          3 | BAR1:900 CORK:700 BAR2:900 PRESS:600 BAR1:900 GLASS:500 BAR3:700 CORK:700 BAR2:900 BOTTLE:260 WILD:140
              GLASS:400 BAR1:900 BAR3:700 CORK:700 BAR1:900 PRESS:600 BAR2:900
          5 | BAR2:900 PRESS:560 BAR1:900 CORK:660 BAR3:700 BOTTLE:280 WILD:130 GLASS:460 BAR1:900 BAR2:900 CORK:660
              BAR3:700 PRESS:560 BAR1:900 CORK:660 BAR2:900
          1 | BAR1:900 GLASS:400 BAR3:700 CORK:600 BAR2:900 BONUS:186? BAR1:900 PRESS:500 BAR2:900 BOTTLE:240 WILD:120
              GLASS:360 BAR1:900 CORK:600 BAR3:700 BAR2:900 PRESS:500
    )");
    // The wild of the first reel weighs 300 instead of 140. The last strip leaves out the bonus
    // and the BAR1 after it, here and in the next two sets, so free spins can't be won again.
    reels("south", R"(
          3 | BAR1:900 CORK:700 BAR2:900 PRESS:600 BAR1:900 GLASS:500 BAR3:700 CORK:700 BAR2:900 BOTTLE:260 WILD:300
              GLASS:400 BAR1:900 BAR3:700 CORK:700 BAR1:900 PRESS:600 BAR2:900
          5 | BAR2:900 PRESS:560 BAR1:900 CORK:660 BAR3:700 BOTTLE:280 WILD:130 GLASS:460 BAR1:900 BAR2:900 CORK:660
              BAR3:700 PRESS:560 BAR1:900 CORK:660 BAR2:900
          1 | BAR1:900 GLASS:400 BAR3:700 CORK:600 BAR2:900 PRESS:500 BAR2:900 BOTTLE:240 WILD:120 GLASS:360 BAR1:900
              CORK:600 BAR3:700 BAR2:900 PRESS:500
    )");
    // Here the middle reel has the richer wild, 340 instead of 130.
    reels("west", R"(
          3 | BAR1:900 CORK:700 BAR2:900 PRESS:600 BAR1:900 GLASS:500 BAR3:700 CORK:700 BAR2:900 BOTTLE:260 WILD:140
              GLASS:400 BAR1:900 BAR3:700 CORK:700 BAR1:900 PRESS:600 BAR2:900
          5 | BAR2:900 PRESS:560 BAR1:900 CORK:660 BAR3:700 BOTTLE:280 WILD:340 GLASS:460 BAR1:900 BAR2:900 CORK:660
              BAR3:700 PRESS:560 BAR1:900 CORK:660 BAR2:900
          1 | BAR1:900 GLASS:400 BAR3:700 CORK:600 BAR2:900 PRESS:500 BAR2:900 BOTTLE:240 WILD:120 GLASS:360 BAR1:900
              CORK:600 BAR3:700 BAR2:900 PRESS:500
    )");
    // Here it is the last reel, 380 instead of 120.
    reels("east", R"(
          3 | BAR1:900 CORK:700 BAR2:900 PRESS:600 BAR1:900 GLASS:500 BAR3:700 CORK:700 BAR2:900 BOTTLE:260 WILD:140
              GLASS:400 BAR1:900 BAR3:700 CORK:700 BAR1:900 PRESS:600 BAR2:900
          5 | BAR2:900 PRESS:560 BAR1:900 CORK:660 BAR3:700 BOTTLE:280 WILD:130 GLASS:460 BAR1:900 BAR2:900 CORK:660
              BAR3:700 PRESS:560 BAR1:900 CORK:660 BAR2:900
          1 | BAR1:900 GLASS:400 BAR3:700 CORK:600 BAR2:900 PRESS:500 BAR2:900 BOTTLE:240 WILD:380 GLASS:360 BAR1:900
              CORK:600 BAR3:700 BAR2:900 PRESS:500
    )");
    // Short strips of seven stops without BAR1 and BAR2. A wild takes 500 of 3500 or 3600 on each
    // reel, about one stop in seven, and once there it keeps its reel.
    reels("cellar", R"(
          3 | CORK:500 GLASS:600 PRESS:600 BOTTLE:400 WILD:500 GLASS:400 BAR3:500
          3 | GLASS:600 PRESS:500 CORK:600 BOTTLE:400 WILD:500 GLASS:400 BAR3:500
          3 | PRESS:600 CORK:600 GLASS:600 BOTTLE:400 WILD:500 GLASS:400 BAR3:500
    )");
    lines(5, R"(
        WILD    15   all  WILD
        BOTTLE  10   all  BOTTLE WILD
        GLASS   6    all  GLASS WILD
        PRESS   3    all  PRESS WILD
        CORK    2    all  CORK WILD
        BAR3    1.6  all  BAR3 WILD
        BAR2    1    all  BAR2 WILD
        BAR1    0.8  all  BAR1 WILD
    )");
    // The names must match the sets of strips above, and the numbers are their weights. They add
    // up to 55, so the cellar comes up once in 55 features and the east, the likeliest, in 20 of
    // them.
    add(FreeSpins{.When = "any=1 BONUS on line",
                  .Count = "7",
                  .More = "none",
                  .Reels = "south:16 west:18 east:20 cellar:1",
                  .ShareReels = true});
    add(HeldWilds{.Wild = "WILD", .Symbols = "WILD"});
    add(Tips{.Says = "A CART IN THE MIDDLE OF ITS REEL WINS 7 FREE SPINS"});
    // Stop 5 of the last reel is the bonus; the bottles show at 9 5 9 on the base strips.
    presets("CART: 1 3 5, BOTTLES: 9 5 9 mega_win, GLASSES: 5 7 1 super_win, PRESSES: 3 1 7 big_win");
    tell("WILD", "Stands for any symbol on a line. In free spins it turns its whole reel wild for all that are left.");
    tell("BONUS",
         "In the middle of its reel it wins 7 free spins, in which more grapes grow on one of the reels or on all of "
         "them.");
    returns(0.9232, 0x6786648cebedf6df);
}
