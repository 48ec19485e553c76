/*
 * Describes a machine with one line and a bonus of six prize drums, in two forms by the size of
 * the bet. The first form sets everything up. From 5,000 on, fromBet() gives new strips and a
 * changed copy of the drums, while the line pays are not given again. Each form ends with its own
 * return.
 */
#include "slots/engine/parts/Machine.h"

// One line of brass without any wild. A drum on it makes the six great ones of the band roll, which pay what they show.
MACHINE(Machine089, "Six Drum Band") {
    look({.Main = "#27467e",
          .Accent = "#ffe08a",
          .Buttons = "#b8283a",
          .InfoButton = "#d8901c",
          .Paper = "#f8f0dc",
          .BackgroundMain = "#f8c88a",
          .Symbols =
              "BONUS snare; TUBA tuba; TRUMPET trumpet; CYMBALS cymbal; SEVEN color=#b8283a; BAR3 color=#27467e; "
              "BAR2 color=#27467e; BAR1 color=#27467e",
          .Music = "machine_music_carnival",
          .Tunes = "15"});
    oldTimer();
    symbols("SEVEN TUBA TRUMPET CYMBALS BAR3 BAR2 BAR1 BLANK BONUS*");
    // BONUS is on the last strip alone, once and with a weight of 21, so there is never more than
    // one on the line.
    reels(R"(
          3 | BLANK:25? / BAR1:322+ TUBA:130 BAR2:190 CYMBALS:240 SEVEN:110 BAR3:160 TRUMPET:190 BAR1:270+ CYMBALS:180
              BAR2:170 TUBA:70
          9 | BLANK:25? / CYMBALS:220 BAR2:210 TRUMPET:170 BAR1:336+ SEVEN:100 BAR3:170 TUBA:110 BAR1:246+ TRUMPET:90
              BAR2:160 CYMBALS:150
          7 | BLANK:25? / BAR1:312+ TRUMPET:160 BAR3:160 BONUS:21 BAR2:200 CYMBALS:230 TUBA:90 BAR1:260+ SEVEN:80
              BAR2:150 CYMBALS:130
    )");
    // ANY BRASS pays more than BAR1 but stands below it, which does no harm, as no line fits both.
    // TUBA TRUMPET CYMBALS pays 4.
    lines(1, R"(
        SEVEN      200  all  SEVEN
        TUBA       80   all  TUBA
        TRUMPET    40   all  TRUMPET
        CYMBALS    20   all  CYMBALS
        BAR3       20   all  BAR3
        BAR2       10   all  BAR2
        BAR1       3.3  all  BAR1
        ANY BRASS  4    all  TUBA TRUMPET CYMBALS
        ANY BAR    1.3  all  BAR3 BAR2 BAR1
    )");
    // Each row of Drums belongs to one drum, as prizes with weights that add up to 100. The first
    // shows 50 in 3 of 100 cases and 2 in 50. The rows of Filling have different sums, 100, 10,000
    // or 1,000, so a number there can be compared only within its row.
    add(PrizeDrums{.When = "any=1 BONUS on line",
                   .Drums = R"(
                       20:8 50:3 2:50 30:6 12:33
                       10:31 100:1 3:56 40:4 25:8
                       12:19 75:2 5:68 30:3 20:8
                       15:33 100:1 2:60 40:2 25:4
                       15:20 50:2 5:69 40:3 20:6
                       10:33 75:1 3:53 40:3 25:10
                   )",
                   .Filling = R"(
                       10 50 30 10
                       15 45 38 2
                       25 47 26 2
                       6100 2900 999 1
                       8650 1349 1
                       999 1
                   )",
                   .Sign = "Bet 5,000 or More to be Eligible for the Jackpot!"});
    add(Tips{.Says = "A DRUM ON THE LINE SPINS THE GREAT ONES"});
    presets(
        "BONUS: 1 1 7 mini_game, JACKPOT AT 5000+: 1 1 7 Drums=all, SEVEN: 9 9 17 mega_win, TUBA: 3 13 13 super_win, "
        "TRUMPET: 13 5 3 super_win, BAR3: 11 11 5 big_win");
    tell("BONUS",
         "On the line it makes the six drums beside the reels spin three times. Those that stop on a prize rest, and "
         "bring the three spins back. The prizes are added up, in bets.");
    tell("BONUS", "From bets of 5,000 on, six prizes win 1,000 bets more.");
    returns(0.9308, 0xc514a1e4d05653f7);

    fromBet(5000);
    // Blanks weigh 27 in place of 25 and the BAR1 a little less, such as 316 for 322. BONUS keeps
    // its 21. This makes up for the jackpot: the return is 0.9295 here and 0.9308 below this bet.
    reels(R"(
          3 | BLANK:27? / BAR1:316+ TUBA:130 BAR2:190 CYMBALS:240 SEVEN:110 BAR3:160 TRUMPET:190 BAR1:265+ CYMBALS:180
              BAR2:170 TUBA:70
          9 | BLANK:27? / CYMBALS:220 BAR2:210 TRUMPET:170 BAR1:330+ SEVEN:100 BAR3:170 TUBA:110 BAR1:241+ TRUMPET:90
              BAR2:160 CYMBALS:150
          7 | BLANK:27? / BAR1:306+ TRUMPET:160 BAR3:160 BONUS:21 BAR2:200 CYMBALS:230 TUBA:90 BAR1:255+ SEVEN:80
              BAR2:150 CYMBALS:130
    )");
    // A copy of the drums given above, so prizes and filling stay the same. The changes count only
    // once it is added again.
    auto drums = added<PrizeDrums>();
    // Comes on top of the prizes. Six of the smallest, 2 + 3 + 5 + 2 + 5 + 3 = 20, then bring
    // 1,020 bets.
    drums.FullPays = 1000;
    drums.Sign = "You're Eligible for the Jackpot!";
    add(drums);
    returns(0.9295, 0x18ee0ee72b8363e9);
}
