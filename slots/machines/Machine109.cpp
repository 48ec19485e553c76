/*
 * Puts the machine together from ready-made parts: strips, one pay line, running washing machines,
 * coins with values and respins. In the base game coins depend on ActiveReels for their pay, while
 * three or more of them lead to HoldAndRespin, where new coins draw values from the same table.
 */
#include "slots/engine/parts/Machine.h"

namespace {

// Each pair is a value in bets and its weight. The weights add up to 969, so 0.5 comes 388 times
// in 969 and 500 once.
constexpr std::string_view values = "0.5:388 1:200 2:150 3:100 4:50 5:40 10:15 15:8 20:6 25:5 50:4 100:2 500:1";

}  // namespace

// One line of sevens and bars. Coins pay on the reels whose washing machines run. Three coins anywhere are held while
// every other cell spins again.
MACHINE(Machine109, "Pocket Change Laundry") {
    look({.Main = "#2a9ac0",
          .Accent = "#ffffff",
          .Buttons = "#f0508a",
          .InfoButton = "#f0a020",
          .BackgroundMain = "#fff0b8",
          .FreeGameMain = "#b8f0ff",
          .Symbols = "* ink=#0e3a54; BONUS_1 prize",
          .Music = "machine_music_candy",
          .Tunes = "5 15",
          .FeaturesTurnQuietly = true});
    symbols("BLANK WILD H7 L7 BAR7 BAR BONUS_1*");
    // No three neighbouring stops hold more than two coins, so a base spin shows six at most and
    // nine take respins.
    reels(R"(
         10 | BLANK:20 BAR:60 BLANK:20 H7:20 BLANK:20 BAR7:24 BLANK:10 L7:30 BLANK:5 BONUS_1:2 BLANK:4 BONUS_1:2 BLANK:5
              BAR7:24 BLANK:10 L7:30 BLANK:20 WILD:22 BLANK:4 BONUS_1:4 BLANK:4 H7:20
         10 | BLANK:20 BAR:40 BLANK:20 H7:12 BLANK:5 BONUS_1:5 BLANK:5 L7:20 BLANK:5 BONUS_1:3 BLANK:6 BONUS_1:3 BLANK:5
              BAR7:40 BLANK:15 L7:20 BLANK:20 WILD:16 BLANK:20 BAR:40 BLANK:20 H7:12
         10 | BLANK:6 BONUS_1:6 BLANK:6 H7:10 BLANK:20 BAR7:16 BLANK:12 L7:20 BLANK:6 BONUS_1:4 BLANK:8 BONUS_1:4
              BLANK:6 BAR7:16 BLANK:12 L7:20 BLANK:20 WILD:12 BLANK:20 BAR:75 BLANK:20 H7:10
    )");
    lines(1, R"(
        WILD     50   all  WILD
        H7       25   all  H7 WILD
        L7       10   all  L7 WILD
        BAR7     5    all  BAR7 WILD
        BAR      1    all  BAR WILD
        ANY7     3    all  L7 H7 BAR7 WILD
        ANY_BAR  0.5  all  BAR BAR7 WILD
    )");
    // The digits name the reels that run together. Of a total weight of 37, all three have 1.
    add(ActiveReels{.Sets = "1:10 2:10 3:10 12:2 13:2 23:2 123:1"});
    add(ValuedCoins{.Coin = "BONUS_1", .Values = values, .In = "base", .Pays = true, .On = "ActiveReels"});
    add(ValuedCoins{.Name = "NewCoins", .Coin = "BONUS_1", .Values = values, .In = "Respins"});
    // Each row begins with the number of coins held, followed by weights for no new coin, one, two
    // and so on. With 3 held, 300 in 1000 bring none and 550 bring one. Rows 7 and 8 are shorter
    // because just two cells or one are free.
    add(HoldAndRespin{
        .New = "3: 300 550 140 10, 4: 470 425 100 5, 5: 650 300 49 1, 6: 800 180 19 1, 7: 870 129 1, 8: 999 1",
        .FullPays = 1000});
    // Has to agree with FullPays above and with the text on coins below.
    add(BetSign{.Says = "Jackpot for All Nine: {0}", .Bets = 1000});
    add(Tips{.Says = R"(
        COINS PAY BELOW A RUNNING WASHING MACHINE
        THREE COINS ANYWHERE START RESPINS
    )"});
    // Stops per reel, counted from zero, with the middle row on the stop: 10 10 10 shows the coins
    // at 9 and 11 on each reel, six in all. Moving symbols on a strip means new numbers here.
    presets("COINSx3: 8 4 0, COINSx6: 10 10 10, WILD: 17 17 17, H7: 3 3 3, L7: 7 7 7, BAR7: 5 13 5, BAR: 1 1 19");
    tell("WILD", "Stands for any symbol on a line but coins.");
    tell("BONUS_1",
         "Pays what is written on it if the machine above its reel runs. Three or more are held, and every other cell "
         "spins again: three times, and three times anew after each new coin. Then all coins pay, and nine of them "
         "1,000 times your bet besides.");
    returns(0.9375, 0x80f60d99a1192cde);
}
