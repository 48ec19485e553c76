/*
 * Describes a machine of three reels and five lines with two jackpots and free spins. MAXI and
 * MINI have two tables of pays, one for the base game that needs a line and one for free spins
 * that needs a symbol on each reel. The other symbols pay on the lines in both.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of the village's best. In free spins the great prizes need no line any more.
MACHINE(Machine167, "Prize Vegetable Show") {
    look({.Main = "#2a6a3a",
          .Accent = "#fff0a8",
          .Buttons = "#d8702a",
          .InfoButton = "#8a3a6a",
          .Paper = "#f8f4dc",
          .BackgroundMain = "#c8e8f0",
          .FreeGameMain = "#f0b83a",
          .Symbols =
              "MAXI pumpkinprize; MINI marrowprize; FG rosettefree; CARROT carrot; ONION onion; PEA peapod; SEVEN "
              "color=#c8342c; BAR3 color=#2a6a3a; BAR2 color=#2a6a3a; BAR1 color=#2a6a3a",
          .Music = "machine_music_meadow",
          .Tunes = "4 15 50",
          .ShowsWinsAsOne = true,
          .FeaturesTurnQuietly = true,
          .DimsWhileHoping = true});
    oldTimer();
    symbols("MAXI MINI FG* SEVEN CARROT ONION PEA BAR3 BAR2 BAR1");
    reels(R"(
          3 | BAR1:10 BAR3:10 SEVEN:17? MAXI:5 BAR1:10 CARROT:10 BAR3:10 BAR1:10 BAR2:10 PEA:10 BAR1:10 ONION:10
              FG:10 BAR2:10 PEA:10 BAR1:10 BAR2:10 MINI:7 PEA:10 BAR2:10 CARROT:10 SEVEN:17? ONION:10 BAR3:10
              FG:10 CARROT:10 PEA:10 BAR1:10 ONION:10 BAR3:10 BAR1:10 ONION:10 FG:10 PEA:10 BAR2:10
          9 | ONION:10 BAR1:10 BAR3:10 BAR2:10 SEVEN:17? PEA:10 FG:10 BAR2:10 BAR1:10 MAXI:5 BAR2:10 BAR1:10
              ONION:10 BAR2:10 PEA:10 BAR1:10 ONION:10 BAR3:10 BAR1:10 PEA:10 FG:10 BAR2:10 PEA:10 CARROT:10
              SEVEN:17? MINI:7 CARROT:10 BAR2:10 PEA:10 BAR1:10 ONION:10 BAR3:10 CARROT:10 BAR1:10 BAR3:10
          21 | FG:10 BAR1:10 PEA:10 FG:10 BAR1:10 CARROT:10 MINI:7 BAR2:10 BAR3:10 BAR1:10 SEVEN:17? ONION:10
              BAR1:10 BAR2:10 BAR3:10 PEA:10 BAR1:10 BAR2:10 PEA:10 ONION:10 FG:10 MAXI:5 BAR2:10 PEA:10 BAR1:10
              BAR3:10 PEA:10 BAR1:10 BAR2:10 SEVEN:17? ONION:10 BAR1:10 CARROT:10 BAR3:10
    )");
    // The name is what the free spins below ask for in Reels. Its three entries refer to reels by
    // number instead of listing strips.
    reels("free", R"(
          0 | = 1
          0 | = 2
          0 | = 3
    )");
    // Kept to the base game. Three on a line are also one on each reel, so in free spins they
    // would fit this table and the next one at once.
    lines(5, R"(
        MAXI    1500  all  MAXI
        MINI    750   all  MINI
    )")
        .in("base");
    anywhere(R"(
        MAXI    1500  ways=3  MAXI
        MINI    750   ways=3  MINI
    )")
        .in("free");
    // These pays are in line bets. The jackpots stand apart from them, with the amounts that
    // Jackpots repeats below.
    lines(5, R"(
        SEVEN    200  all  SEVEN
        CARROT   100  all  CARROT
        ONION    50   all  ONION
        PEA      30   all  PEA
        BAR3     25   all  BAR3
        BAR2     12   all  BAR2
        BAR1     5    all  BAR1
        ANY BAR  1    all  BAR3 BAR2 BAR1
    )")
        .inLineBets();
    // Each jackpot is awaited by two conditions, as it is won in another way in free spins.
    awaits("all MAXI on lines in base");
    awaits("all MINI on lines in base");
    awaits("ways>=3 MAXI in free");
    awaits("ways>=3 MINI in free");
    add(Jackpots{.Tiers = "MINI 750, MAXI 1500"});
    // The condition isn't limited to the base game, so FG on every reel wins another 12 during
    // free spins.
    add(FreeSpins{.When = "ways>=3 FG", .Count = "12", .Reels = "free"});
    // Stops count from 0, and the strips have no blanks between symbols. Each strip has one MAXI,
    // at 3, 9 and 21, and one MINI, at 17, 25 and 6.
    presets("MAXI: 3 9 21 mega_win, MINI: 17 25 6 mega_win, FG: 12 6 0 free_game, SEVEN: 2 4 10 super_win");
    tell("MAXI MINI",
         "Three alike on a line win their jackpot. In free spins one on every reel is enough, wherever they are.");
    tell("FG", "One on every reel wins 12 free spins, also in free spins.");
    returns(0.9329, 0xe177a1633a5db3fe);
}
