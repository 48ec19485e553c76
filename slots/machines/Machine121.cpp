/*
 * Describes a slot machine as text tables, then adds the parts that act on them. Strips, pay
 * tables and parts call symbols, strip sets and jackpot tiers by name, so a renamed one must
 * change in each text that uses it. A base spin draws on the unnamed strips; enough SCAT1 or
 * SCAT2_1 in it lead to free spins or respins, which both name the set "free". The two blocks at
 * the end replace only strips or coin values, and each states its own return.
 */
#include "slots/engine/parts/Machine.h"

// 50 lines over five reels. Six coins are held while every other cell spins again. Some name a jackpot, and a full
// board wins the highest one. Free spins show more coins, and pay less on lines.
MACHINE(Machine121, "Firehouse Dalmatian") {
    look({.Main = "#b81c1c",
          .Accent = "#fff0b0",
          .Buttons = "#2458b8",
          .InfoButton = "#e08a10",
          .BackgroundMain = "#ffc890",
          .FreeGameMain = "#90c8ff",
          .Symbols = "* ink=#340a10; SCAT2_1 prize",
          .Music = "machine_music_carnival",
          .FreeGameMusic = "free_spins_music"});
    symbols("WILD PIC1 PIC2 PIC3 PIC4 K Q J TEN NINE SCAT1 SCAT2_1*");
    // Positions on a strip count from 0, and a stop is the middle of the three cells shown. On the
    // first reel coins lie at 26, 27 and 28, so stop 27 fills the reel with them. The first strip
    // has no WILD, so a run from the left starts with a symbol that isn't wild.
    reels(R"(
         10 | TEN PIC3 NINE PIC2 K PIC1 TEN PIC4 NINE Q SCAT1 TEN PIC3 J TEN PIC2 NINE PIC3 Q PIC1 TEN PIC3 NINE PIC4 Q
              NINE SCAT2_1 SCAT2_1 SCAT2_1 Q PIC2 K PIC3 Q SCAT2_1 SCAT2_1 NINE TEN PIC2 NINE PIC3 Q PIC1 TEN PIC2 Q
              PIC3 TEN NINE PIC1 PIC3 Q PIC2 TEN PIC4 Q PIC2 NINE SCAT1 J PIC3 K NINE PIC2
         25 | PIC4 NINE PIC2 J PIC1 J K SCAT1 J PIC4 K PIC1 J PIC4 K PIC1 J PIC2 K PIC4 Q PIC2 PIC4 K SCAT2_1 SCAT2_1
              SCAT2_1 K Q PIC1 Q PIC4 J SCAT1 TEN PIC3 NINE PIC2 J PIC4 PIC1 K PIC4 J SCAT2_1 SCAT2_1 K TEN PIC4 J PIC1
              K PIC2 J PIC3 NINE WILD WILD WILD WILD WILD WILD WILD TEN
         19 | PIC1 K SCAT1 Q PIC3 J PIC1 J PIC4 K SCAT2_1 SCAT2_1 K PIC2 Q PIC3 K PIC2 J SCAT1 K J PIC3 NINE SCAT2_1
              SCAT2_1 SCAT2_1 J PIC4 TEN PIC1 J PIC3 Q PIC4 J PIC2 K PIC4 PIC2 Q PIC4 J PIC3 K PIC4 J PIC2 NINE J PIC4 K
              PIC1 PIC4 TEN WILD WILD WILD WILD WILD WILD WILD WILD K
         27 | TEN PIC3 J PIC2 PIC4 TEN PIC3 Q PIC4 J PIC3 Q PIC2 K PIC4 J K SCAT1 NINE PIC4 J PIC2 K PIC3 Q PIC4 TEN
              SCAT2_1 SCAT2_1 J PIC2 K PIC1 J SCAT2_1 SCAT2_1 SCAT2_1 NINE PIC4 Q PIC2 TEN PIC3 K PIC4 Q SCAT1 NINE PIC1
              Q PIC4 NINE PIC3 Q PIC4 TEN PIC1 NINE WILD WILD WILD WILD WILD WILD
         82 | TEN PIC4 K PIC2 J PIC3 NINE SCAT1 Q NINE PIC2 J PIC3 Q SCAT1 K Q PIC4 K NINE SCAT2_1 SCAT2_1 SCAT2_1 K
              PIC4 TEN PIC3 Q J PIC4 K PIC1 TEN PIC3 Q SCAT2_1 SCAT2_1 NINE PIC2 K TEN PIC4 J PIC1 K PIC3 TEN PIC2 Q
              PIC4 J TEN PIC1 K TEN PIC2 J NINE PIC3 Q TEN PIC1 K SCAT1 NINE PIC3 Q J PIC2 TEN PIC1 K PIC4 J PIC1 K NINE
              PIC4 Q PIC3 TEN WILD WILD WILD WILD
    )");
    // K, Q, J, TEN and NINE are missing from these strips, and the "free" pay table has no rows
    // for them. Whoever adds one here must add its row there too.
    reels("free", R"(
          0 | PIC2 PIC2 PIC2 SCAT1 PIC2 PIC2 SCAT2_1 SCAT2_1 PIC4 PIC4 PIC2 PIC2 PIC2 SCAT2_1 SCAT2_1 PIC1 PIC1 PIC1
              SCAT1 PIC1 PIC1 PIC4 PIC4 PIC2 PIC2 SCAT2_1 SCAT2_1 PIC4 PIC4 PIC3 PIC3 PIC3 SCAT2_1 SCAT2_1 SCAT2_1 PIC4
              PIC4 PIC2 PIC2 PIC1 PIC1 SCAT2_1 SCAT2_1 PIC3 PIC3 PIC2 PIC2 SCAT1 PIC1 PIC1 PIC1 PIC3 PIC3 PIC2 PIC2 PIC4
              PIC4 PIC4 SCAT2_1 SCAT2_1 PIC2 PIC2
          0 | PIC3 PIC3 PIC3 PIC3 PIC4 PIC4 PIC4 PIC4 PIC3 PIC3 SCAT1 PIC4 PIC4 PIC4 PIC3 PIC3 PIC3 SCAT2_1 SCAT2_1 PIC1
              PIC1 PIC4 PIC4 PIC3 PIC3 PIC4 PIC4 PIC3 PIC3 PIC3 SCAT2_1 SCAT2_1 SCAT2_1 PIC4 PIC4 PIC4 PIC3 PIC2 PIC2
              PIC2 PIC4 PIC4 PIC1 PIC1 PIC1 PIC3 PIC3 PIC3 SCAT1 PIC4 PIC4 PIC4 PIC4 PIC1 PIC1 PIC1 PIC3 PIC3 SCAT1 PIC4
              PIC4 PIC4 PIC3 PIC3 SCAT2_1 SCAT2_1 PIC1 PIC1 PIC1 WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD
          0 | PIC2 PIC2 PIC2 PIC2 PIC3 PIC3 SCAT1 PIC2 PIC2 PIC2 PIC3 PIC3 PIC2 PIC2 PIC2 SCAT2_1 SCAT2_1 PIC4 PIC4 PIC4
              PIC4 PIC3 PIC3 PIC3 PIC3 PIC3 SCAT2_1 SCAT2_1 SCAT2_1 PIC2 PIC2 PIC2 SCAT1 PIC3 PIC3 PIC3 SCAT2_1 SCAT2_1
              PIC4 PIC4 PIC4 PIC4 PIC2 PIC2 PIC2 PIC3 PIC3 PIC3 PIC3 SCAT2_1 SCAT2_1 PIC2 PIC2 PIC2 PIC1 PIC1 PIC1 PIC1
              SCAT1 PIC3 PIC3 PIC3 WILD WILD WILD WILD WILD WILD WILD WILD WILD PIC3 PIC3
          0 | PIC2 PIC2 PIC2 PIC1 PIC1 PIC1 SCAT2_1 SCAT2_1 PIC2 PIC3 PIC3 PIC1 PIC1 PIC1 PIC1 PIC4 PIC4 PIC4 PIC4 PIC4
              PIC1 PIC1 PIC1 PIC1 SCAT2_1 SCAT2_1 SCAT2_1 PIC2 PIC2 PIC2 PIC1 PIC1 PIC1 PIC1 PIC1 PIC1 SCAT1 PIC3 PIC4
              PIC4 PIC3 SCAT2_1 SCAT2_1 PIC1 PIC1 PIC1 PIC2 PIC2 PIC2 SCAT1 PIC4 PIC4 PIC4 PIC1 PIC1 PIC1 PIC1 PIC1
              SCAT1 PIC3 PIC3 PIC3 PIC3 PIC3 PIC4 PIC4 WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD PIC4 PIC4
          0 | PIC1 PIC1 PIC1 PIC3 PIC3 PIC4 PIC4 PIC3 SCAT2_1 SCAT2_1 SCAT2_1 PIC3 PIC3 PIC1 PIC3 PIC3 PIC3 SCAT2_1
              SCAT2_1 SCAT2_1 PIC4 PIC4 PIC4 PIC4 SCAT1 PIC1 PIC1 PIC1 PIC1 PIC1 PIC1 PIC1 PIC1 SCAT2_1 SCAT2_1 PIC3
              PIC3 PIC3 PIC4 PIC4 SCAT2_1 SCAT2_1 SCAT2_1 PIC2 PIC2 PIC2 PIC2 PIC2 PIC2 PIC2 SCAT2_1 SCAT2_1 SCAT2_1
              PIC1 PIC1 PIC1 PIC1 PIC1 SCAT1 PIC4 PIC4 PIC4 SCAT2_1 SCAT2_1 PIC3 PIC3 PIC3 PIC3 SCAT1 PIC2 PIC2 PIC2
              PIC2 WILD WILD WILD WILD WILD WILD WILD WILD
    )");
    // The head of a column is the length of the run and a dash means no pay, so PIC1 alone pays
    // for two. Five of it pay 3, four pay 1.
    lines(50, R"(
        run with WILD  5    4    3    2
        PIC1           3    1    0.2  0.04
        PIC2           2    0.6  0.1  -
        PIC3           2    0.5  0.1  -
        PIC4           2    0.5  0.1  -
        K              1.5  0.4  0.1  -
        Q              1    0.2  0.1  -
        J              1    0.2  0.1  -
        TEN            1    0.2  0.1  -
        NINE           1    0.2  0.1  -
    )")
        .in("base");
    // Only the runs of four and five shrink: five PIC1 fall from 3 to 1.5, while three stay at 0.2
    // and two at 0.04.
    lines(50, R"(
        run with WILD  5    4    3    2
        PIC1           1.5  0.6  0.2  0.04
        PIC2           1    0.5  0.1  -
        PIC3           1    0.4  0.1  -
        PIC4           1    0.4  0.1  -
    )")
        .in("free");
    // The table starts at three, as the free spins do, so a spin that wins those is paid as well:
    // four SCAT1 give 15 times the bet and 15 spins.
    anywhere(R"(
        any    5    4   3
        SCAT1  100  15  2
    )");
    // The coin values and FullWins below refer to these tier names. GRAND is not among the coin
    // values, so a full board is what wins it.
    add(Jackpots{.Tiers = "MINI 20, MINOR 100, MAJOR 1000 0.0075, GRAND 14000 0.001", .Announced = "MAJOR GRAND"});
    // Each entry is a value and its weight. The weights add up to 971280, so a coin says MINI
    // about once in 15 and MAJOR about once in 3469. Changing one weight shifts the chances of all
    // the others.
    add(ValuedCoins{.Coin = "SCAT2_1",
                    .Values = "1:380000 2:350000 3:98000 4:35000 5:20000 10:10000 15:2000 20:2000 50:2500 "
                              "MINI:64000 MINOR:7500 MAJOR:280"});
    // The board has 15 cells, so 14 is one short of the full board that FullWins rewards.
    add(HoldAndRespin{.From = 6,
                      .Chance = "1 in 10",
                      .HardCell = "1 in 12401",
                      .FreeReels = "free",
                      .FullWins = "GRAND",
                      .TenseFrom = 14});
    add(FreeSpins{.When = "any>=3 SCAT1", .Count = "3:10 4:15 5:25", .More = "5", .PaysLate = true, .Reels = "free"});
    add(Tips{.Says = R"(
        SIX FLAMES START RESPINS
        THREE BELLS WIN FREE SPINS
        SOME FLAMES ARE JACKPOTS
        A FULL BOARD WINS THE GRAND
    )"});
    add(Greeting{.Symbols = "WILD SCAT1 SCAT2_1", .After = 2, .IsBeforeMusic = true});
    // Stops for the five reels from left to right. SCATx15 puts each reel on the middle of three
    // coins. SCATx14 moves the first reel from 27 to 28, where two coins show, and SCATx13 to 29,
    // where one does. Inserting a symbol into a base strip shifts the stops behind it, and these
    // must follow.
    presets(R"(
        FREE GAMEx3: 10 7 2 19 16 free_game, FREE GAMEx4: 10 7 2 17 12, FREE GAMEx5: 10 7 2 17 14, FGx3+SCATx6: 10 7 2 35 21,
        SCATx6: 15 4 4 35 21 mini_game, SCATx7: 15 21 27 35 21, SCATx8: 15 22 26 35 21, SCATx9: 15 4 25 35 21,
        SCATx10: 15 27 25 35 21, SCATx11: 15 26 25 35 21, SCATx12: 15 25 25 35 21, SCATx13: 29 25 25 35 21,
        SCATx14: 28 25 25 35 21, SCATx15: 27 25 25 35 21, No win: 0 0 0 0 0 no_win, Small win: 3 3 13 2 3 small_win,
        Medium win: 4 5 0 31 53 medium_win, Big win: 6 57 7 59 0 big_win, Super win: 42 57 56 59 44 super_win,
        Mega win: 50 56 56 59 82 mega_win, Mega win1: 50 56 56 59 82 scripted_win,
        Mega win2: 45 59 60 61 80 scripted_win, Mega win3: 37 60 59 60 83 scripted_win
    )");
    tell("WILD", "Stands for any symbol but the special ones.");
    // Players read these numbers, which are written by hand: six repeats From, and the GRAND
    // repeats FullWins.
    tell("SCAT2_1",
         "Six or more are held, and every other cell spins again: three times, and three times anew after each flame "
         "that joins them. Then all flames pay what is written on them. A full board wins the GRAND jackpot.");
    // Repeats the SCAT1 table, and Count and More of the free spins. Change them together.
    tell("SCAT1",
         "Three, four or five of them, wherever they land, pay 2, 15 or 100 times your bet and win 10, 15 or 25 free "
         "spins, which bring more flames, but smaller wins on lines. Three there win 5 more. In respins they don't "
         "count.");
    // The return belongs to the strips, tables and values above, and no longer holds once one of
    // them changes.
    returns(0.9500, 0xe727563b32b49531);

    forOthers(1);
    // The same symbols in the same order as the base strips, so the stops in the presets still
    // fit. Only weights are new: the first clump of coins on reels one to three has 20 where all
    // else has 10. The first reel has 64 positions and now a total weight of 670, so stop 27 comes
    // up 20 times in 670 instead of once in 64.
    reels(R"(
         10 | TEN:10 PIC3:10 NINE:10 PIC2:10 K:10 PIC1:10 TEN:10 PIC4:10 NINE:10 Q:10 SCAT1:10 TEN:10 PIC3:10 J:10
              TEN:10 PIC2:10 NINE:10 PIC3:10 Q:10 PIC1:10 TEN:10 PIC3:10 NINE:10 PIC4:10 Q:10 NINE:10 SCAT2_1:20
              SCAT2_1:20 SCAT2_1:20 Q:10 PIC2:10 K:10 PIC3:10 Q:10 SCAT2_1:10 SCAT2_1:10 NINE:10 TEN:10 PIC2:10 NINE:10
              PIC3:10 Q:10 PIC1:10 TEN:10 PIC2:10 Q:10 PIC3:10 TEN:10 NINE:10 PIC1:10 PIC3:10 Q:10 PIC2:10 TEN:10
              PIC4:10 Q:10 PIC2:10 NINE:10 SCAT1:10 J:10 PIC3:10 K:10 NINE:10 PIC2:10
         25 | PIC4:10 NINE:10 PIC2:10 J:10 PIC1:10 J:10 K:10 SCAT1:10 J:10 PIC4:10 K:10 PIC1:10 J:10 PIC4:10 K:10
              PIC1:10 J:10 PIC2:10 K:10 PIC4:10 Q:10 PIC2:10 PIC4:10 K:10 SCAT2_1:20 SCAT2_1:20 SCAT2_1:20 K:10 Q:10
              PIC1:10 Q:10 PIC4:10 J:10 SCAT1:10 TEN:10 PIC3:10 NINE:10 PIC2:10 J:10 PIC4:10 PIC1:10 K:10 PIC4:10 J:10
              SCAT2_1:10 SCAT2_1:10 K:10 TEN:10 PIC4:10 J:10 PIC1:10 K:10 PIC2:10 J:10 PIC3:10 NINE:10 WILD:10 WILD:10
              WILD:10 WILD:10 WILD:10 WILD:10 WILD:10 TEN:10
         19 | PIC1:10 K:10 SCAT1:10 Q:10 PIC3:10 J:10 PIC1:10 J:10 PIC4:10 K:10 SCAT2_1:20 SCAT2_1:20 K:10 PIC2:10 Q:10
              PIC3:10 K:10 PIC2:10 J:10 SCAT1:10 K:10 J:10 PIC3:10 NINE:10 SCAT2_1:10 SCAT2_1:10 SCAT2_1:10 J:10 PIC4:10
              TEN:10 PIC1:10 J:10 PIC3:10 Q:10 PIC4:10 J:10 PIC2:10 K:10 PIC4:10 PIC2:10 Q:10 PIC4:10 J:10 PIC3:10 K:10
              PIC4:10 J:10 PIC2:10 NINE:10 J:10 PIC4:10 K:10 PIC1:10 PIC4:10 TEN:10 WILD:10 WILD:10 WILD:10 WILD:10
              WILD:10 WILD:10 WILD:10 WILD:10 K:10
         27 | TEN:10 PIC3:10 J:10 PIC2:10 PIC4:10 TEN:10 PIC3:10 Q:10 PIC4:10 J:10 PIC3:10 Q:10 PIC2:10 K:10 PIC4:10
              J:10 K:10 SCAT1:10 NINE:10 PIC4:10 J:10 PIC2:10 K:10 PIC3:10 Q:10 PIC4:10 TEN:10 SCAT2_1:10 SCAT2_1:10
              J:10 PIC2:10 K:10 PIC1:10 J:10 SCAT2_1:10 SCAT2_1:10 SCAT2_1:10 NINE:10 PIC4:10 Q:10 PIC2:10 TEN:10
              PIC3:10 K:10 PIC4:10 Q:10 SCAT1:10 NINE:10 PIC1:10 Q:10 PIC4:10 NINE:10 PIC3:10 Q:10 PIC4:10 TEN:10
              PIC1:10 NINE:10 WILD:10 WILD:10 WILD:10 WILD:10 WILD:10 WILD:10
         82 | TEN:10 PIC4:10 K:10 PIC2:10 J:10 PIC3:10 NINE:10 SCAT1:10 Q:10 NINE:10 PIC2:10 J:10 PIC3:10 Q:10 SCAT1:10
              K:10 Q:10 PIC4:10 K:10 NINE:10 SCAT2_1:10 SCAT2_1:10 SCAT2_1:10 K:10 PIC4:10 TEN:10 PIC3:10 Q:10 J:10
              PIC4:10 K:10 PIC1:10 TEN:10 PIC3:10 Q:10 SCAT2_1:10 SCAT2_1:10 NINE:10 PIC2:10 K:10 TEN:10 PIC4:10 J:10
              PIC1:10 K:10 PIC3:10 TEN:10 PIC2:10 Q:10 PIC4:10 J:10 TEN:10 PIC1:10 K:10 TEN:10 PIC2:10 J:10 NINE:10
              PIC3:10 Q:10 TEN:10 PIC1:10 K:10 SCAT1:10 NINE:10 PIC3:10 Q:10 J:10 PIC2:10 TEN:10 PIC1:10 K:10 PIC4:10
              J:10 PIC1:10 K:10 NINE:10 PIC4:10 Q:10 PIC3:10 TEN:10 WILD:10 WILD:10 WILD:10 WILD:10
    )");
    returns(1.2150, 0xecff2dbf7fa46268);

    forOthers(3);
    // Only the rare values lose weight; those up to 10 keep theirs. The sum is now 895311, with
    // MINI down from 64000 to 100 and MAJOR from 280 to 1, so a coin says MAJOR once in 895311.
    add(ValuedCoins{.Coin = "SCAT2_1",
                    .Values = "1:380000 2:350000 3:98000 4:35000 5:20000 10:10000 15:1000 20:1000 50:200 "
                              "MINI:100 MINOR:10 MAJOR:1"});
    returns(0.6659, 0x0effa228ca83ddab);
}
