/*
 * Declares a slot machine as a set of changes to Machine163: what LIKE() brings stays unless a
 * later call replaces or drops it. Strips are written out for the first three reels, and the other
 * six copy them. The three sets of strips share one order of stops and differ in weights alone, so
 * the stops in presets() mean the same symbols in each set.
 */
#include "slots/engine/parts/Machine.h"

// The game of Machine163 on nine old drums, behind the windows of a house in Advent: three sweets are held, and in free
// spins some windows open together.
MACHINE(Machine216, "Nine Window Advent House") {
    LIKE(Machine163);
    look({.Main = "#1f5a3c",
          .Accent = "#ffe6a0",
          .Buttons = "#c8303a",
          .InfoButton = "#2a6aa0",
          .Paper = "#f6f2e2",
          .BackgroundMain = "#c8dcf8",
          .FreeGameMain = "#c8303a",
          .Symbols = "COIN biscuit; SCAT bells; WILD star; H1 nikolaus; H2 sleigh; H3 candle; L1 bauble; L2 holly; L3 "
                     "nut; L4 snowflake",
          .Music = "machine_music_snow",
          .FreeGameMusic = "free_spins_music",
          .Tunes = "5 15"});
    oldTimer();
    without("WelcomeSpins");
    without("Greeting");
    // "= 1" copies the first strip, so reels 1, 5 and 9 share it and are the only ones with SCAT.
    // While each reel turns by itself, three bells are the most there can be: at 60 of 415 on each
    // reel they come about once in 331 spins.
    reels(R"(
         12 | L4:60 H2:24 L3:42 COIN:6 L1:34 WILD:11? L2:38 COIN:6 H3:28 L4:50 H1:14 SCAT:60 L3:36 COIN:6
          5 | L3:44 L2:36 COIN:6 L4:60 H3:32 WILD:8? L1:38 COIN:6 H2:24 L4:50 H1:13 L2:30 COIN:6
          9 | L4:60 L1:36 COIN:7 H3:30 L3:40 H1:12 L2:34 COIN:7 L4:50 WILD:10? H2:20 L3:32 COIN:7
          6 | = 2
         11 | = 1
          4 | = 2
          7 | = 3
          0 | = 2
         10 | = 1
    )");
    lines(9, R"(
        WILD  100  all  WILD
        H1    20   all  H1 WILD
        H2    10   all  H2 WILD
        H3    6    all  H3 WILD
        L1    3    all  L1 WILD
        L2    2    all  L2 WILD
        L3    1    all  L3 WILD
        L4    0.4  all  L4 WILD
    )");
    add(BetSign{.Says = "Jackpot for All Nine: {0}", .Bets = 1000});
    // This is a copy, so the changes count only once add() has handed it back.
    auto respins = added<HoldAndRespin>();
    respins.PaysColumns = true;
    respins.LastIsAwaited = false;
    respins.TellsPrize = false;  // the sign does
    add(respins);
    add(Tips{.Says = "THREE BISCUITS START RESPINS, AND THEN THEY PAY"});
    // Stops count from 0 on each reel's own strip. In BONUS_GAME reels 1, 5 and 9 stop at 11,
    // which is SCAT, and in FULL HOUSE each of the nine stops is a COIN.
    presets(
        "BONUS_GAME: 11 0 0 1 11 6 3 1 11 free_game, CASH_CHIP: 3 0 2 1 0 2 3 1 2 mini_game, FULL HOUSE: 3 2 2 2 3 2 "
        "2 2 3, H1: 10 10 5 1 0 0 3 1 2 super_win");
    tell("WILD", "Stands for any symbol on a line but biscuits and bells.");
    tell("COIN",
         "Three biscuits or more are held, and the other windows spin again: three times, and three times anew after "
         "each biscuit that joins them. Then all pay what is written on them, and nine pay 1,000 bets more.");
    tell("SCAT",
         "Three bells win 6 free spins, in which two to five windows open together and show the same. In respins they "
         "win nothing.");
    returns(0.9332, 0x4c67614e30e5c88d);
    forOthers(1);
    // Only the wilds differ from the strips above: they weigh 21, 15 and 18 instead of 11, 8 and
    // 10.
    reels(R"(
         12 | L4:60 H2:24 L3:42 COIN:6 L1:34 WILD:21? L2:38 COIN:6 H3:28 L4:50 H1:14 SCAT:60 L3:36 COIN:6
          5 | L3:44 L2:36 COIN:6 L4:60 H3:32 WILD:15? L1:38 COIN:6 H2:24 L4:50 H1:13 L2:30 COIN:6
          9 | L4:60 L1:36 COIN:7 H3:30 L3:40 H1:12 L2:34 COIN:7 L4:50 WILD:18? H2:20 L3:32 COIN:7
          6 | = 2
         11 | = 1
          4 | = 2
          7 | = 3
          0 | = 2
         10 | = 1
    )");
    returns(1.1957, 0x10cd82322ada4212);

    forOthers(3);
    // Here biscuits, wilds and bells weigh less. A bell has 39 of 386, so three come about once in
    // 970 spins.
    reels(R"(
         12 | L4:60 H2:24 L3:42 COIN:4? L1:34 WILD:9? L2:38 COIN:4? H3:28 L4:50 H1:14 SCAT:39? L3:36 COIN:4?
          5 | L3:44 L2:36 COIN:4? L4:60 H3:32 WILD:7? L1:38 COIN:4? H2:24 L4:50 H1:13 L2:30 COIN:4?
          9 | L4:60 L1:36 COIN:5? H3:30 L3:40 H1:12 L2:34 COIN:5? L4:50 WILD:8? H2:20 L3:32 COIN:5?
          6 | = 2
         11 | = 1
          4 | = 2
          7 | = 3
          0 | = 2
         10 | = 1
    )");
    returns(0.6556, 0xc249b4aa217def5f);
}
