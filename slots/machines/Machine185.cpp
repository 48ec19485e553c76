/*
 * Describes a three-reel machine with five lines through a series of declaring calls: look,
 * symbols, strips, prizes, then the parts that act on a spin. The parts find each other by name:
 * NudgedStacks opens Jackpots, FreeSpins plays the strips called sunken, and WildFactors works in
 * FreeSpins. What stands before fromBet is the common game; what follows it changes the bet sign,
 * the jackpot draw and the return for bets of 1,000 and more.
 */
#include "slots/engine/parts/Machine.h"

// Five lines on the sea bed. The diving bell in the middle reel is always drawn into full sight, and may win a jackpot.
MACHINE(Machine185, "Diving Bell Treasure") {
    look({.Main = "#0e4a5c",
          .Accent = "#b8f0e4",
          .Buttons = "#d8862a",
          .InfoButton = "#2a8a6a",
          .Paper = "#e4f2ea",
          .BackgroundMain = "#58b0b8",
          .FreeGameMain = "#1c3a8a",
          .Symbols = "BONUS pearl; WILD divingbell; HELMET helmet; OCTOPUS octopus; STARFISH starfish; SEVEN "
                     "color=#c8442c; BAR3 color=#0e5a6c; BAR2 color=#0e5a6c; BAR1 color=#0e5a6c",
          .Music = "machine_music_sea",
          .Tunes = "4 25"});
    oldTimer();
    symbols("BONUS* WILD SEVEN HELMET OCTOPUS STARFISH BAR3 BAR2 BAR1");
    reels(R"(
          12 | BAR2:10 STARFISH:10 BAR1:10 BAR2:10 BAR3:10 BONUS:10 BAR2:10 BAR3:10 OCTOPUS:10 BAR1:10
              STARFISH:10 BAR3:10 WILD:10 OCTOPUS:10 BAR1:10 BAR3:10 HELMET:10 BAR2:10 BAR1:10 STARFISH:10
              SEVEN:30? HELMET:10 BAR1:10 SEVEN:30? BONUS:10 BAR2:10 STARFISH:10 BAR1:10 OCTOPUS:10 STARFISH:10
              BAR1:10
          10 | BAR3:10 STARFISH:10 OCTOPUS:10 BONUS:10 STARFISH:10 OCTOPUS:10 BAR3:10 STARFISH:10 BAR1:4 WILD:4
              WILD:4 WILD:4 BAR1:4 BAR2:10 SEVEN:30? BAR1:10 BAR3:10 HELMET:10 BAR1:10 STARFISH:10 BONUS:10
              BAR1:10 BAR2:10 BAR3:10 STARFISH:10 BAR2:10 BAR1:10 OCTOPUS:10 BAR2:10 BAR1:10 HELMET:10 BAR2:10
          17 | BAR2:10 BAR3:10 BAR1:10 BONUS:10 STARFISH:10 BAR1:10 OCTOPUS:10 BAR3:10 BAR1:10 HELMET:10 BAR3:10
              STARFISH:10 BAR2:10 BONUS:10 BAR1:10 BAR2:10 STARFISH:10 WILD:10 BAR2:10 BAR1:10 BAR3:10 HELMET:10
              BAR1:10 STARFISH:10 BAR2:10 OCTOPUS:10 BAR1:10 STARFISH:10 SEVEN:30? BAR1:10
    )");
    // Same order of stops as the base strips, with other weights: the wilds of the middle reel and
    // the BAR1 on either side rise from 4 to 6, and sevens drop to 10. Those five stops weigh 30
    // of 300, so one free spin in ten brings the bell into sight.
    reels("sunken", R"(
          12 | BAR2:10 STARFISH:10 BAR1:10 BAR2:10 BAR3:10 BONUS:10 BAR2:10 BAR3:10 OCTOPUS:10 BAR1:10
              STARFISH:10 BAR3:10 WILD:10 OCTOPUS:10 BAR1:10 BAR3:10 HELMET:10 BAR2:10 BAR1:10 STARFISH:10
              SEVEN:10 HELMET:10 BAR1:10 SEVEN:10 BONUS:10 BAR2:10 STARFISH:10 BAR1:10 OCTOPUS:10 STARFISH:10
              BAR1:10
          10 | BAR3:10 STARFISH:10 OCTOPUS:10 BONUS:10 STARFISH:10 OCTOPUS:10 BAR3:10 STARFISH:10 BAR1:6 WILD:6
              WILD:6 WILD:6 BAR1:6 BAR2:10 SEVEN:10 BAR1:10 BAR3:10 HELMET:10 BAR1:10 STARFISH:10 BONUS:10
              BAR1:10 BAR2:10 BAR3:10 STARFISH:10 BAR2:10 BAR1:10 OCTOPUS:10 BAR2:10 BAR1:10 HELMET:10 BAR2:10
          17 | BAR2:10 BAR3:10 BAR1:10 BONUS:10 STARFISH:10 BAR1:10 OCTOPUS:10 BAR3:10 BAR1:10 HELMET:10 BAR3:10
              STARFISH:10 BAR2:10 BONUS:10 BAR1:10 BAR2:10 STARFISH:10 WILD:10 BAR2:10 BAR1:10 BAR3:10 HELMET:10
              BAR1:10 STARFISH:10 BAR2:10 OCTOPUS:10 BAR1:10 STARFISH:10 SEVEN:10 BAR1:10
    )");
    // Prizes are in line bets: with five lines, 750 is 150 times the whole bet.
    lines(5, R"(
        WILD      750  all  WILD
        SEVEN     150  all  SEVEN WILD
        HELMET    75   all  HELMET WILD
        OCTOPUS   40   all  OCTOPUS WILD
        BAR3      20   all  BAR3 WILD
        STARFISH  12   all  STARFISH WILD
        BAR2      8    all  BAR2 WILD
        BAR1      4    all  BAR1 WILD
    )")
        .inLineBets();
    // The middle reel has its wilds at stops 9 to 11, so a stop from 8 to 12 shows part of the
    // bell and 10 shows all of it. The preset JACKPOT uses 8 to start the nudge.
    add(NudgedStacks{.Wild = "WILD", .Opens = "Jackpots", .OpensOnceIn = 20});
    // GRAND is missing from this draw because its tier starts at a bet of 1,000. At the listed
    // values the mean prize is 0.82 × 20 + 0.18 × 100 = 34.4.
    add(Jackpots{.Tiers = "MINOR 20, MAJOR 100, GRAND 1000 0.001 from 1000",
                 .Draws = "MINOR:82 MAJOR:18",
                 .Keys = "machine185"});
    add(FreeSpins{.When = "any=3 BONUS", .Count = "8", .Reels = "sunken", .CountsUp = true});
    add(WildFactors{.Wilds = "WILD:2", .AreCountedOnce = true, .In = "FreeSpins"});
    add(BetSign{.Says = "Bet 1,000+ for the Grand Jackpot"});
    presets(
        "NUDGE: 1 8 1, JACKPOT: 1 8 1 NudgedStacks=opens, BONUS: 5 3 3 free_game, WILD: 12 10 17 mega_win, "
        "SEVEN: 20 14 28 super_win");
    tell("WILD",
         "Stands for any symbol but pearls. If the middle reel shows a part of the diving bell, it moves on until all "
         "of it is in sight, and may win a jackpot. The Grand Jackpot is for bets of 1,000 and more.");
    tell("BONUS", "Three win 8 free spins, also in free spins. Wins with diving bells are doubled there.");
    returns(0.9257, 0x183f75f51063edd1);

    fromBet(1000);
    add(BetSign{});
    // A copy of the part added above, so tiers and keys stay as they are and the draw alone
    // changes. With GRAND at 1 in 100 the mean at the listed values becomes 37.8.
    auto jackpots = added<Jackpots>();
    jackpots.Draws = "MINOR:89 MAJOR:10 GRAND:1";
    add(jackpots);
    returns(0.9356, 0xd365540466474efa);
}
