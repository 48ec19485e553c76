/*
 * Describes a three-reel machine in which BN wins the prize that stands over its reel. The prize
 * row is the hub: it hands out coins itself and names the pick board, the free spins and the
 * jackpot tiers, which are added as parts of their own. Those names and tiers must stay the same
 * wherever they are used. Free spins have their own strips but share the presets of the base game.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens and bars. Prizes stand over the reels and move on with each spin; a cuckoo wins the one above
// it.
MACHINE(Machine116, "Three Cuckoo Doors") {
    look({.Main = "#5a2f1a",
          .Accent = "#ffe0a0",
          .Buttons = "#2f8a4a",
          .InfoButton = "#b83a30",
          .BackgroundMain = "#d8f0ff",
          .FreeGameMain = "#ffc890",
          .Symbols = "* ink=#2c140a",
          .Music = "machine_music_clockwork",
          .FreeGameMusic = "free_spins_music",
          .Tunes = ">5 >10"});
    // W2 carries the factor 2, which symbolsMultiply() below brings into the line wins.
    symbols("W W2=2 T7 R7 B3 B2 B1 BN BL");
    reels(R"(
         27 | BL W BL B1 BL W BL B1 BL T7 BL B3 BL R7 BL B3 BL B2 BL B3 BL R7 BL B1 BL B3 BL BN BL B2 BL B1 BL R7 BL
              B3 BL T7 BL B3 BL B2 BL B2 BL W BL R7 BL B2 BL B1 BL B1 BL R7 BL B1 BL T7 BL B3 BL B2 BL B2 BL W BL B1
              BL T7 BL B3 BL B2 BL B2 BL B1 BL BL B2 BL B2 BL B1
          5 | BL W BL B1 BL W2 BL B1 BL T7 BL B3 BL R7 BL B3 BL B2 BL B3 BL R7 BL B1 BL B1 BL BN BL B2 BL B1 BL R7 BL
              B3 BL T7 BL B3 BL B2 BL B2 BL W BL R7 BL B2 BL B1 BL B1 BL R7 BL B1 BL T7 BL B3 BL B2 BL B2 BL B1 BL B1
              BL T7 BL B3 BL B2 BL B2 BL B1 BL BL B2 BL B2 BL B1
         27 | BL W BL B1 BL W BL B1 BL T7 BL B3 BL R7 BL B3 BL B2 BL B3 BL R7 BL B1 BL B3 BL BN BL B2 BL B1 BL R7 BL
              B1 BL T7 BL B3 BL B2 BL B2 BL W BL R7 BL B2 BL B1 BL B1 BL R7 BL B1 BL T7 BL B3 BL B2 BL B2 BL B1 BL B1
              BL T7 BL B3 BL B2 BL B2 BL B1 BL BL B2 BL B2 BL B1
    )");
    // BN stands three times on the outer strips and twice on the middle one, against once on each
    // strip of the base game, so cuckoos come more often.
    reels("free", R"(
         27 | BL W BL B1 BL W BL B1 BL T7 BL B3 BL R7 BL BN BL B2 BL B3 BL R7 BL B1 BL B3 BL BN BL B2 BL B1 BL R7 BL W
              BL T7 BL B3 BL BN BL B2 BL W BL R7 BL B2 BL B1 BL B1 BL R7 BL B1 BL T7 BL B3 BL B2 BL B2 BL B1 BL B1
          5 | BL W BL B1 BL W2 BL B1 BL T7 BL B3 BL R7 BL BN BL B2 BL W BL R7 BL B1 BL B3 BL BN BL B2 BL B1 BL R7 BL
              W2 BL T7 BL B3 BL B1 BL B2 BL W BL R7 BL B2 BL B1 BL B1 BL R7 BL B1 BL T7 BL B3 BL B2 BL B2 BL B1 BL B1
         27 | BL W BL B1 BL W BL B1 BL T7 BL B3 BL R7 BL BN BL B2 BL B3 BL R7 BL B1 BL B3 BL BN BL B2 BL B1 BL R7 BL W
              BL T7 BL B3 BL BN BL B2 BL W BL R7 BL B2 BL B1 BL B1 BL R7 BL B1 BL T7 BL B3 BL B2 BL B2 BL B1 BL B1
    )");
    // W2 is found on the middle strip alone, so a line is doubled once at most: W W2 W pays 50 × 2
    // = 100, and T7 W2 R7 pays 1 × 2 = 2.
    lines(5, R"(
        WILD      50   all  W2 W
        TRIPLE7   20   all  W2 W T7
        RED7      10   all  W2 W R7
        BAR3      6    all  W2 W B3
        BAR2      4    all  W2 W B2
        BAR1      2    all  W2 W B1
        ANYSEVEN  1    all  W2 W R7 T7
        ANYBAR    0.4  all  W2 W B3 B2 B1
    )");
    symbolsMultiply();
    awaits("any>=1 BN");
    add(PrizeRow{.Symbol = "BN", .Prizes = R"(
        1             35  945   1575  1
        2             30  810   1350  2
        3             20  540   900   3
        4             10  270   450   4
        5             5   135   225   5
        PickBoard     -   4000  4500  6
        FreeSpins*10  -   2200  -     15
        MINI          -   748   680   30
        MINOR         -   231   210   59
        MAJOR         -   110   100   118
        GRAND         -   11    10    285
    )"});
    // The weights add up to 1000, so GRAND has 1 in 1000 and a prize of 3 has 300. There are
    // twelve prizes and twelve pictures in Inside, so a new prize calls for a new picture. The
    // three rows make 15 covers.
    add(PickBoard{.Prizes = "2:82 3:300 4:250 5:150 8:100 10:50 15:30 20:20 MINI:10 MINOR:5 MAJOR:2 GRAND:1",
                  .Alike = 3,
                  .Title = "FIND THREE OF A KIND",
                  .Cover = "birdhouse",
                  .Inside = "mushroom clover rose heart star bell ring gem diamond ruby emerald crown",
                  .Rows = "5 5 5",
                  .TellsCoins = true});
    // Has no condition or chance of its own, as the prize row is what wins it.
    add(FreeSpins{.Count = "10", .Reels = "free"});
    add(Jackpots{.Tiers = "MINI 25 0.01, MINOR 50 0.006, MAJOR 100 0.006, GRAND 250 0.0015"});
    add(Suspense{.Before = "BN", .Reels = "1", .Chance = 0.49, .ChanceInFeatures = 0.74});
    add(Tips{.Says = "WHAT STANDS BEHIND THE DOORS MOVES ON WITH EACH SPIN. A CUCKOO IN FULL VIEW WINS THE PRIZE "
                     "ABOVE IT"});
    add(Greeting{.Symbols = "BN W2", .After = 2, .IsBeforeMusic = true});
    // Stops count from 0. One list serves both sets because their strips agree at these places: W
    // at 1, W or W2 at 5, BN at 27 and a blank at 30. Changing a strip before stop 30 would break
    // that.
    const std::string_view outcomes = R"(
        W-W-W: 1 1 1, W-W2x-W: 5 5 5, Bonus reel 1: 27 30 30, Bonus reel 2: 30 27 30, Bonus reel 3: 30 30 27
        Bonus x 3: 27 27 27
    )";
    presets(outcomes);
    presets("free", outcomes);
    tell("W", "Stands for any symbol on a line.");
    tell("W2", "Stands for any symbol on a line, and doubles its win.");
    tell("BN",
         "In full view it opens the door above its reel and wins what stands there: coins, a jackpot, 10 free spins, "
         "or BONUS, where you look for three prizes of a kind. Free spins win no further free spins. Each bet has its "
         "own doors.");
    returns(0.8842, 0xa779e31167098b8b);
}
