/*
 * Describes a game of three reels and five lines whose parts find each other by name. The strips
 * hold plain symbols; Twins gives some of them their _S form, and those fill the meter in the base
 * game. A goal that is reached opens AtAverageBet, which opens Gifts, and its step pays a prize or
 * starts the parcels, the wheel or free spins. WILD_C is on no strip: the two covering parts bring
 * it.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of a café full of kittens. Snowflakes on the symbols fill a meter with three gifts, and sleeping twins may
// cover whole reels.
MACHINE(Machine169, "Twin Kitten Café") {
    look({.Main = "#6a4a8a",
          .Accent = "#e0f4ff",
          .Buttons = "#e0608a",
          .InfoButton = "#2a8aa0",
          .Paper = "#f6f2fa",
          .BackgroundMain = "#d8e8f8",
          .FreeGameMain = "#2a5a9a",
          .Symbols =
              "WILD kitten; WILD_S kittenflake; WILD_C kitten; H7 seven color=#c82a6a; H7_S pinkflake; L7 seven "
              "color=#6a4ab0; L7_S violetflake; BAR3 color=#4a3a7a; BAR3_S bar3flake; BAR2 color=#4a3a7a; BAR2_S "
              "bar2flake; BAR1 color=#4a3a7a; BAR1_S bar1flake",
          .Wheel = "rose #7a5ab8 #e0608a",
          .WheelGuests = "hub hops 165 424 100; hub hops 1115 424 100",
          .Music = "machine_music_snow",
          .Tunes = "5 >10"});
    oldTimer();
    symbols("WILD WILD_S WILD_C H7 H7_S L7 L7_S BAR3 BAR3_S BAR2 BAR2_S BAR1 BAR1_S");
    // A symbol and its snowflake twin share a group, so a snowflake changes nothing about a line
    // win: H7 H7_S WILD_C fits PINK 7 and pays 25.
    group("WILDS", "WILD WILD_S WILD_C");
    group("PINK", "H7 H7_S");
    group("VIOLET", "L7 L7_S");
    group("THREE", "BAR3 BAR3_S");
    group("TWO", "BAR2 BAR2_S");
    group("ONE", "BAR1 BAR1_S");
    reels(R"(
          13 | L7:10 H7:25? BAR2:10 BAR1:10 L7:10 BAR3:10 BAR1:10 H7:25? L7:10 BAR2:10 BAR1:10 H7:25? BAR2:10
              WILD:10 BAR1:10 BAR3:10 BAR2:10 BAR1:10 L7:10 BAR2:10 BAR1:10 BAR3:10 BAR2:10 BAR1:10 L7:10
              BAR3:10 BAR1:10 H7:25? BAR3:10
          5 | BAR2:10 BAR3:10 L7:10 BAR2:10 BAR1:10 WILD:10 L7:10 BAR2:10 BAR1:10 H7:25? BAR3:10 BAR2:10 BAR1:10
              H7:25? BAR2:10 BAR1:10 L7:10 BAR2:10 BAR1:10 BAR3:10 L7:10 H7:25? BAR1:10 BAR3:10 BAR2:10 BAR1:10
              L7:10 BAR3:10 BAR1:10
          20 | BAR3:10 BAR1:10 H7:25? L7:10 BAR1:10 BAR3:10 H7:25? BAR1:10 BAR3:10 BAR2:10 BAR1:10 L7:10 BAR2:10
              BAR1:10 L7:10 BAR2:10 BAR1:10 BAR3:10 L7:10 BAR1:10 WILD:10 BAR2:10 BAR1:10 BAR3:10 BAR2:10 H7:25?
              BAR1:10 BAR2:10
    )");
    lines(5, R"(
        WILD      50   all  WILDS
        PINK 7    25   all  PINK WILDS
        VIOLET 7  12   all  VIOLET WILDS
        3 BARS    6    all  THREE WILDS
        2 BARS    4    all  TWO WILDS
        1 BAR     2    all  ONE WILDS
    )")
        .inLineBets();
    // 17 among 271 is about 6.3%. WILD_C is not in the list, so a covered reel brings no
    // snowflakes.
    add(Twins{.Of = "WILD H7 L7 BAR3 BAR2 BAR1", .Suffix = "_S", .Hits = 17, .Among = 271});
    // The weights add up to 1720, and 60 of them cover at least one reel, which is about 3.5%.
    add(SpreadingWilds{.Name = "Covers",
                       .Wild = "WILD_C",
                       .Reels = "1 2 3",
                       .GrowsEarly = true,
                       .Count = "0:1660 1:35 2:21 3:4",
                       .In = "base"});
    // There is no weight for 0, which keeps the promise of a cover in each free spin: one reel in
    // 60%, two in 37.5% and three in 2.5% of the draws.
    add(SpreadingWilds{.Name = "FreeCovers",
                       .Wild = "WILD_C",
                       .Reels = "1 2 3",
                       .GrowsEarly = true,
                       .Count = "1:24 2:15 3:1",
                       .In = "FreeSpins"});
    // Goals are steps, not totals: 200, 200 and 225 lead to the 200, 400 and 625 that the text for
    // the snowflakes names. By the weights in Worth, a snowflake adds 70/17 on average, about 4.1.
    // The three captions must agree with the three steps of Gifts.
    add(Meter{.Counts = "WILD_S H7_S L7_S BAR3_S BAR2_S BAR1_S",
              .Worth = "1:10 5:4 10:2 20:1",
              .Goals = "200 200 225",
              .AreInTurn = true,
              .Gifts = "A PRIZE OR PARCELS | A WHEEL OR A PRIZE | FREE SPINS, A WHEEL OR PARCELS",
              .EndsEmpty = true,
              .Opens = "AtAverageBet",
              .In = "base"});
    add(AtAverageBet{.Opens = "Gifts"});
    // One step for each goal of the meter. In the first, 12 of 24 weights open the parcels; in the
    // second, 18 of 36 turn the wheel; the third has features alone.
    add(Gifts{.Steps = "PickBoard:12 10:5 15:4 25:3 | Wheel:18 10:4 15:6 25:7 50:1 | FreeSpins*6 PickBoard Wheel"});
    // The prizes are dealt out, so their weights are numbers of parcels: 3+2+2+2+1+1+1 makes 12,
    // which fills three rows of 4. Change Prizes and Rows together.
    add(PickBoard{.Prizes = "2:3 3:2 5:2 10:2 20:1 25:1 FreeSpins*6:1",
                  .AreDealt = true,
                  .Title = "OPEN THREE PARCELS",
                  .Cover = "kittengift",
                  .Rows = "4 4 4",
                  .TellsCoins = true});
    // FreeSpins*6 has two wedges of 35 among weights of 259, about 27%. The 250 has a weight of 1,
    // so it comes once in 259 turns on average.
    add(Wheel{.Wedges = "FreeSpins*6:35 5:25 100:3 2:20 50:5 10:45 FreeSpins*6:35 5:20 250:1 2:20 25:20 15:30"});
    add(FreeSpins{});
    presets("WILD: 13 5 20 mega_win, PINK 7: 1 9 2 super_win, VIOLET 7: 0 2 3 big_win");
    tell("WILD",
         "A kitten stands for any symbol on a line. Sometimes its twins cover whole reels, and at least one in "
         "each free spin.");
    tell(
        "WILD_S H7_S BAR1_S",
        "Snowflakes fill the meter by 1, 5, 10 or 20. It holds three gifts, at 200, 400 and 625, and the last may be 6 "
        "free spins. Each is played at the average of your bets since the last gift.");
    returns(0.9300, 0x3d5449f240c2e256);
}
