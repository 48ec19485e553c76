/*
 * Sets up a five-line slot with a hold-and-respin bonus and two sets of base strips. Three BONUS
 * symbols hand over from the base strips to those named frier. ValuedCoins gives the portions
 * their values, and HoldAndRespin draws how many more join them until the respins run out or all
 * nine places are full.
 */
#include "slots/engine/parts/Machine.h"

// Five lines at the corner shop. Three portions of chips, wherever they lie, are held while every other place of the
// window spins again by itself.
MACHINE(Machine038, "Chippy on the Corner") {
    look({.Main = "#1f5a8a",
          .Accent = "#ffe890",
          .Buttons = "#c83a2a",
          .InfoButton = "#3a8a5a",
          .Paper = "#f4f2e4",
          .BackgroundMain = "#a8d0f0",
          .Symbols = "BONUS chips; WILD fishandchips; FISH cod; SEVEN color=#c83a2a; LEMON color=#f0c42a; SALT salt; "
                     "BAR3 color=#1f5a8a; BAR2 color=#1f5a8a; BAR1 color=#1f5a8a",
          .Music = "machine_music_candy",
          .Tunes = "5 25"});
    oldTimer();
    symbols("WILD FISH SEVEN LEMON SALT BAR3 BAR2 BAR1 BLANK BONUS* BONUSBLANK");
    // Each strip has one BONUS between two blanks, so a reel shows one at most. The respins
    // therefore start with exactly three, the first count in the table of HoldAndRespin.
    reels(R"(
          7 | BAR1:220 BAR2:170 SALT:130 LEMON:110 SEVEN:30 WILD:47? FISH:40 BLANK:110 BONUS:70 BLANK:110 BAR3:120
              BAR1:180 BAR2:130
          5 | SALT:130 BAR1:220 BLANK:110 BONUS:70 BLANK:110 FISH:36 WILD:47? SEVEN:28 LEMON:100 BAR2:170 BAR3:120
              BAR1:190 BAR2:120
         10 | BAR2:170 BAR1:210 BAR3:120 FISH:32 WILD:47? SEVEN:26 BLANK:110 BONUS:70 BLANK:110 LEMON:90 SALT:120
              BAR1:180 BAR2:130
    )");
    reels("frier", R"(
          1 | BONUS:1 BONUSBLANK:1 BONUSBLANK:1
          1 | = frier 1
          1 | = frier 1
    )");
    lines(5, R"(
        WILD     250  all  WILD
        FISH     60   all  FISH WILD
        SEVEN    25   all  SEVEN
        LEMON    12   all  LEMON WILD
        BAR3     8    all  BAR3 WILD
        SALT     5    all  SALT WILD
        BAR2     3    all  BAR2 WILD
        BAR1     1    all  BAR1 WILD
    )");
    // The weights add up to 640, so a portion is worth 500 bets once in 640 on average.
    add(ValuedCoins{.Coin = "BONUS",
                    .Values = "1:125 2:120 3:115 4:100 5:75 10:50 15:18 20:14 25:12 50:6 100:4 500:1"});
    // After the number of portions held come the weights for 0, 1, 2 and more new ones, 1000 in
    // all: with three held, 300 draws in 1000 bring none and 10 bring three. No row may offer more
    // new ones than there are places left, so the row for 8 ends at one. The 1000 of FullPays is
    // repeated in the BetSign and in the text about nine portions; change them together.
    add(HoldAndRespin{
        .New = "3: 300 550 140 10, 4: 470 425 100 5, 5: 650 300 49 1, 6: 800 180 19 1, 7: 870 129 1, 8: 999 1",
        .Reels = "frier",
        .FullPays = 1000});
    add(BetSign{.Says = "Jackpot for All Nine: {0}", .Bets = 1000});
    add(Tips{.Says = "THREE PORTIONS START RESPINS, AND THEN THEY PAY"});
    presets("CASH_CHIP: 8 3 7 mini_game, WILD: 5 6 4 mega_win, FISH: 6 5 3 super_win, SEVEN: 4 7 5 super_win");
    tell("WILD", "Fish and chips stand for any symbol on a line but the 7 and portions of chips.");
    tell("BONUS",
         "Three portions of chips or more are held, and every other place spins again: three times, and three times "
         "anew after each portion that joins them. Then all pay what is written on them.");
    tell("BONUS", "Nine portions pay 1,000 bets more.");
    returns(0.9330, 0x6c19ac34c6828414);

    // The strips below differ from the first ones in the weight of WILD alone, 26 for 47 on each
    // reel. Other changes to the base strips belong in both sets if that is to stay so.
    forOthers(2);
    reels(R"(
          7 | BAR1:220 BAR2:170 SALT:130 LEMON:110 SEVEN:30 WILD:26? FISH:40 BLANK:110 BONUS:70 BLANK:110 BAR3:120
              BAR1:180 BAR2:130
          5 | SALT:130 BAR1:220 BLANK:110 BONUS:70 BLANK:110 FISH:36 WILD:26? SEVEN:28 LEMON:100 BAR2:170 BAR3:120
              BAR1:190 BAR2:120
         10 | BAR2:170 BAR1:210 BAR3:120 FISH:32 WILD:26? SEVEN:26 BLANK:110 BONUS:70 BLANK:110 LEMON:90 SALT:120
              BAR1:180 BAR2:130
    )");
    returns(0.8829, 0x8f530b99d4132fbe);
}
