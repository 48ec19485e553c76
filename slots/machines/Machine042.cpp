/*
 * Describes a machine of nine one-cell reels, mostly through tables and parts that find each other
 * by name. Coins have two tables of worth, one for the base game and its respins, the other for
 * free spins and the respins after them. Two respin parts share one table of chances for joining
 * coins. A changed name or number must be followed through the parts, the presets and the texts
 * for the player.
 */
#include "slots/engine/parts/Machine.h"

// Nine reels of one symbol each. Three coins are held while the others spin again. Those that land in free spins stay
// until these are over, and are worth more. Respins are played to the sound of the reels alone.
MACHINE(Machine042, "Honeybee Hillside") {
    look({.Main = "#b8700c",
          .Accent = "#fff4c0",
          .Buttons = "#d8502c",
          .InfoButton = "#2a8a9a",
          .BackgroundMain = "#ffe890",
          .FreeGameMain = "#ffb8a0",
          .Symbols = "* ink=#3a1804",
          .Music = "machine_music_meadow",
          .FreeGameMusic = "free_spins_music"});
    symbols("WILD H1 H2 H3 L1 L2 L3 L4 SCAT* COIN*");
    rows(1);
    // SCAT stands on the first, fifth and ninth strips alone, once on each. Free spins therefore
    // need all three of them at the same time.
    reels(R"(
        15 | H2:20 L2:30 WILD:20 L4:40 H1:15 L3:35 L1:50 COIN:8 COIN:8 COIN:8 H3:50 L2:30 H1:15 H2:20 L4:40 SCAT:90 L3:35
         8 | H2:20 L2:30 WILD:10 L4:40 H1:15 L3:35 L1:50 COIN:5 COIN:5 COIN:5 H3:50 L2:30 H1:15 H2:20 L4:40 WILD:10 L3:35
         8 | H2:20 L2:30 WILD:12 L4:40 H1:15 L3:35 L1:50 COIN:6 COIN:6 COIN:6 H3:50 L2:30 H1:15 H2:20 L4:40 WILD:12 L3:35
         8 | H2:15 L2:30 WILD:5 L4:40 H1:10 L3:35 L1:50 COIN:10 COIN:10 COIN:10 H3:40 L2:30 H1:10 H2:15 L4:40 WILD:5 L3:35
        15 | H2:20 L2:30 WILD:10 L4:40 H1:15 L3:35 L1:50 COIN:8 COIN:8 COIN:8 H3:50 L2:30 H1:15 H2:20 L4:40 SCAT:100 L3:35
         8 | H2:8 L2:30 WILD:5 L4:40 H1:5 L3:35 L1:50 COIN:10 COIN:10 COIN:10 H3:25 L2:30 H1:5 H2:8 L4:40 WILD:5 L3:35
         8 | H2:20 L2:30 WILD:12 L4:40 H1:15 L3:35 L1:50 COIN:8 COIN:8 COIN:8 H3:50 L2:30 H1:15 H2:20 L4:40 WILD:12 L3:35
         8 | H2:20 L2:30 WILD:10 L4:40 H1:15 L3:35 L1:50 COIN:5 COIN:5 COIN:5 H3:50 L2:30 H1:15 H2:20 L4:40 WILD:10 L3:35
        15 | H2:20 L2:30 WILD:20 L4:40 H1:15 L3:35 L1:50 COIN:6 COIN:6 COIN:6 H3:50 L2:30 H1:15 H2:20 L4:40 SCAT:90 L3:35
    )");
    // No strip here holds SCAT, in keeping with free spins that can't win more of themselves.
    reels("free", R"(
         0 | H2:20 L2:30 WILD:20 L4:40 H1:15 L3:35 L1:50 COIN:10 COIN:10 COIN:10 H3:50 L2:30 H1:15 L4:40 WILD:20 L3:35 H2:20
         0 | H2:20 L2:30 WILD:20 L4:40 H1:15 L3:35 L1:50 COIN:6 COIN:6 COIN:6 H3:50 L2:30 H1:15 L4:40 WILD:20 L3:35 H2:20
         0 | H2:20 L2:30 WILD:20 L4:40 H1:15 L3:35 L1:50 COIN:6 COIN:6 COIN:6 H3:50 L2:30 H1:15 L4:40 WILD:20 L3:35 H2:20
         0 | H2:15 L2:30 WILD:20 L4:40 H1:10 L3:35 L1:50 COIN:6 COIN:6 COIN:6 H3:40 L2:30 H1:10 L4:40 WILD:20 L3:35 H2:15
         0 | H2:20 L2:30 WILD:30 L4:40 H1:15 L3:35 L1:50 COIN:10 COIN:10 COIN:10 H3:50 L2:30 H1:15 L4:40 WILD:30 L3:35 H2:20
         0 | H2:8 L2:30 WILD:20 L4:40 H1:5 L3:35 L1:50 COIN:10 COIN:10 COIN:10 H3:25 L2:30 H1:5 L4:40 WILD:20 L3:35 H2:8
         0 | H2:20 L2:30 WILD:20 L4:40 H1:15 L3:35 L1:50 COIN:7 COIN:7 COIN:7 H3:50 L2:30 H1:15 L4:40 WILD:20 L3:35 H2:20
         0 | H2:20 L2:30 WILD:20 L4:40 H1:15 L3:35 L1:50 COIN:10 COIN:10 COIN:10 H3:50 L2:30 H1:15 L4:40 WILD:20 L3:35 H2:20
         0 | H2:20 L2:30 WILD:20 L4:40 H1:15 L3:35 L1:50 COIN:10 COIN:10 COIN:10 H3:50 L2:30 H1:15 L4:40 WILD:20 L3:35 H2:20
    )");
    lines(9, R"(
        WILD  50   all  WILD
        H1    10   all  H1 WILD
        H2    6    all  H2 WILD
        H3    3    all  H3 WILD
        L1    1.5  all  L1 WILD
        L2    1    all  L2 WILD
        L3    0.4  all  L3 WILD
        L4    0.2  all  L4 WILD
    )");
    // By the number of coins held, the weights of 0, 1, 2 or 3 more joining. Each row adds up to
    // 1000: with 3 held, none joins in 300 of 1000 cases. A row has no more weights than the empty
    // cells allow, so 7 held coins leave room for 0, 1 or 2, and 8 for one.
    const std::string_view joining =
        "3: 300 550 140 10, 4: 470 425 100 5, 5: 650 300 49 1, 6: 800 180 19 1, 7: 870 129 1, 8: 999 1";
    add(ValuedCoins{.Coin = "COIN",
                    .Values = "1:150 2:140 3:125 4:100 5:75 10:50 15:18 20:14 25:12 50:6 100:4 500:1",
                    .In = "base Respins"});
    // Coins of 50, 100 and 500 have double weight or nearly so here. A coin is worth about 7.5 on
    // average, against 5.9 in the table above.
    add(ValuedCoins{.Name = "RichCoins",
                    .Coin = "COIN",
                    .Values = "1:140 2:130 3:125 4:100 5:75 10:50 15:18 20:14 25:14 50:12 100:6 500:2",
                    .In = "FreeSpins LateRespins"});
    add(HoldAndRespin{
        .In = "base", .New = joining, .FullPays = 1000, .Music = "silence", .LastIsAwaited = true, .TellsPrize = true});
    // Takes its coins from RichCoins and follows FreeSpins, both by name. RichCoins in turn lists
    // LateRespins among the places where it holds.
    add(HoldAndRespin{.Name = "LateRespins",
                      .Coins = "RichCoins",
                      .After = "FreeSpins",
                      .New = joining,
                      .FullPays = 1000,
                      .Music = "silence",
                      .LastIsAwaited = true});
    // Both numbers here are told to the player below, in words that have to be changed by hand.
    add(FreeSpins{.When = "any=3 SCAT", .Count = "6", .More = "none", .Reels = "free"});
    // The stops count from 0: on the first, fifth and ninth strips 7, 8 and 9 are the three COIN
    // stops, so this board shows three coins.
    add(WelcomeSpins{.Stops = "10: 7 1 3 4 8 6 10 12 9"});
    add(Tips{.Says = "THREE COINS START RESPINS, AND THEN THEY PAY",
             .InFeatures = "FreeSpins: COINS STAY, AND THREE OR MORE PAY"});
    add(Greeting{.Symbols = "WILD H1 H2 H3 L1 L2 L3 L4 SCAT COIN", .IsBeforeMusic = true});
    // In BONUS_GAME the first, fifth and ninth strips stop at 15, which is SCAT. CASH_CHIP is the
    // board of the welcome spins.
    presets("BONUS_GAME: 15 1 3 4 15 6 10 12 15, CASH_CHIP: 7 1 3 4 8 6 10 12 9");
    tell("WILD", "Stands for any symbol on a line but coins and sunflowers.");
    // The 1,000 repeats FullPays of the two respin parts.
    tell("COIN",
         "Three or more are held, and the other reels spin again: three times, and three times anew after each coin "
         "that joins them. Then every coin pays what is written on it, and nine coins pay 1,000 times your bet "
         "besides.");
    tell("SCAT",
         "Three win 6 free spins, but nothing in respins. Coins that land in free spins stay, and three of them bring "
         "respins at the end.");
    returns(0.9396, 0x1dbf447befc03791);
}
