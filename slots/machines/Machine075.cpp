/*
 * Sets up a machine of three reels and five lines whose bonus wheel depends on the bet. What
 * stands before the first fromBet serves the smallest bets, and each later block gives the wheel
 * new weights from its bet upwards, while strips and line prizes stay the same. All blocks go
 * through turn, which keeps the trigger in one place.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of flour and bread. Three millwheels on one of them turn the great one at the mill. From a certain bet on
// it has a wedge that pays a fortune, the same for all; how likely each wedge is depends on the bet.
MACHINE(Machine075, "Millwheel Flour") {
    look({.Main = "#1c4a6a",
          .Accent = "#ffe0a0",
          .Buttons = "#c8702c",
          .InfoButton = "#3a8a5a",
          .Paper = "#f8f2e2",
          .BackgroundMain = "#bfe4f8",
          .Symbols =
              "BONUS millwheel; WILD flour; WHEAT wheat; LOAF loaf; SEVEN color=#b8342c; BAR3 color=#1c4a6a; BAR2 "
              "color=#1c4a6a; BAR1 color=#1c4a6a",
          .Wheel = "wood @wheat #2a7aa8 #b06a2c",
          .WheelGuests = "water flies",
          .Music = "machine_music_meadow",
          .Tunes = ">2 25"});
    oldTimer();
    symbols("BONUS* WILD SEVEN WHEAT LOAF BAR3 BAR2 BAR1 BLANK");
    // No blanks lie between these symbols, so stops count straight through the list from 0: the
    // WHEEL preset 4 0 8 finds BONUS on each reel.
    reels(R"(
          4 | BAR2:120 LOAF:110 BAR1:130 BAR2:120 BONUS:110 BAR1:130 LOAF:110 WHEAT:100 WILD:60 BAR2:120 WHEAT:100
              BAR3:110 BONUS:110 BAR1:130 BAR3:110 LOAF:110 BAR1:130 SEVEN:76?
          0 | BONUS:110 LOAF:120 BAR1:130 WHEAT:110 BONUS:110 BAR3:110 BAR1:130 BAR2:120 BAR3:110 BAR1:130 BAR2:120
              WILD:54 SEVEN:67? LOAF:120 BAR1:130 BAR2:120 WHEAT:110 BAR3:110
          7 | BAR1:130 BAR3:120 WHEAT:90 BAR1:130 BAR2:120 SEVEN:67? BAR1:130 BAR3:120 BONUS:106 BAR2:120 WILD:48
              LOAF:110 BAR2:120 SEVEN:67? LOAF:110 BAR1:130 WHEAT:90 BONUS:106
    )");
    lines(5, R"(
        WILD   80   all  WILD
        SEVEN  18   all  SEVEN WILD
        WHEAT  7    all  WHEAT WILD
        LOAF   4    all  LOAF WILD
        BAR3   4    all  BAR3 WILD
        BAR2   2    all  BAR2 WILD
        BAR1   1    all  BAR1 WILD
    )");
    awaits("all WILD on lines");
    // Each call must pass the whole wheel. All of them list the same 14 wedges in the same order,
    // so that only the odds change with the bet and not the look of the wheel.
    const auto turn = [this](std::string_view wedges) { add(Wheel{.When = "all BONUS on lines", .Wedges = wedges}); };
    // With a weight of 0 the wedge of 10,000,000 coins is on the wheel but cannot be drawn, which
    // is why the sign below names the bet that it takes.
    turn("100:35 10:175 75:45 20:70 50:55 15:145 8:150 10000000coins:0 30:60 25:95 60:55 6:75 80:45 40:25");
    add(BetSign{.Says = "Bet 500+ for the 10,000,000 Wedge"});
    add(Tips{.Says = "THREE MILLWHEELS ON A LINE TURN THE GREAT WHEEL"});
    presets("WHEEL: 4 0 8, WILD: 8 11 10 mega_win, SEVEN: 17 12 5 super_win");
    tell("WILD", "Stands for any symbol on a line but the millwheel.");
    tell("BONUS",
         "Three millwheels on a line turn the great wheel, which pays up to 100 times your bet. From bets of 500 on it "
         "can also pay 10,000,000 coins.");
    returns(0.9231, 0x7debf54a1ea8eb26);

    fromBet(100);
    turn("100:35 10:174 75:45 20:70 50:55 15:145 8:150 10000000coins:0 30:60 25:95 60:55 6:75 80:45 40:25");
    returns(0.9231, 0xd4c668c2edbcdf75);

    fromBet(250);
    turn("100:50 10:150 75:60 20:200 50:100 15:250 8:125 10000000coins:0 30:75 25:125 60:30 6:125 80:50 40:60");
    returns(0.9236, 0x2ea6f76171f3675c);

    fromBet(500);
    // From this bet on the fortune can be won, at 1 in 1,725, so an empty sign replaces the call
    // to bet 500 or more.
    add(BetSign{});
    turn("100:6 10:475 75:15 20:220 50:45 15:250 8:250 10000000coins:1 30:55 25:125 60:23 6:225 80:15 40:20");
    returns(0.9247, 0xfddad1d95bf3bcf4);

    fromBet(1'000);
    // The fortune is fixed in coins, so it is worth 20,000 bets at 500 but 10,000 at 1,000.
    // Doubling its weight from 1 to 2 roughly keeps its share of what the wheel pays. A bet of
    // 2,000 still belongs here, as the next block starts at 2,500.
    turn("100:7 10:460 75:15 20:220 50:43 15:250 8:250 10000000coins:2 30:55 25:125 60:23 6:225 80:15 40:20");
    returns(0.9260, 0x4244e6a02be66add);

    fromBet(2'500);
    turn("100:8 10:445 75:15 20:220 50:43 15:250 8:250 10000000coins:5 30:55 25:125 60:23 6:225 80:12 40:20");
    returns(0.9264, 0xf6b518bf29094452);

    fromBet(5'000);
    turn("100:9 10:445 75:15 20:220 50:43 15:250 8:250 10000000coins:10 30:55 25:125 60:23 6:225 80:15 40:20");
    returns(0.9268, 0x8455af9cc29e721f);

    fromBet(10'000);
    turn("100:9 10:440 75:15 20:220 50:43 15:250 8:250 10000000coins:20 30:55 25:125 60:23 6:215 80:15 40:20");
    returns(0.9270, 0x6e4167aca9147e49);

    fromBet(25'000);
    turn("100:12 10:440 75:15 20:220 50:43 15:250 8:250 10000000coins:50 30:55 25:122 60:23 6:185 80:15 40:20");
    returns(0.9272, 0x60860318b7808547);

    fromBet(50'000);
    // Up to this block the fortune has a weight of 1 for every 500 of the bet, which makes 100
    // here. The blocks that follow leave this pattern.
    turn("100:15 10:440 75:17 20:220 50:43 15:250 8:250 10000000coins:100 30:55 25:122 60:23 6:130 80:15 40:20");
    returns(0.9278, 0x4889bcc721bfbca9);

    fromBet(75'000);
    turn("100:15 10:415 75:17 20:220 50:43 15:250 8:225 10000000coins:155 30:55 25:122 60:23 6:125 80:15 40:20");
    returns(0.9286, 0x0e2aef75c9a6e5cb);

    fromBet(100'000);
    // At a bet of 100,000 the wedge of 100 pays 10,000,000 coins too, just as much as the fortune.
    turn("100:17 10:385 75:20 20:220 50:43 15:250 8:200 10000000coins:210 30:55 25:122 60:23 6:120 80:15 40:20");
    returns(0.9297, 0x965757117b762d6c);

    fromBet(250'000);
    // Now 100 times the bet is at least 25,000,000 coins and beats the fortune, so the weights
    // change places: 100 goes from 17 to 185, the fortune from 210 to 50.
    turn("100:185 10:348 75:35 20:225 50:50 15:265 8:166 10000000coins:50 30:55 25:147 60:25 6:120 80:25 40:20");
    returns(0.9298, 0x86d20a8ee1a29897);

    fromBet(500'000);
    turn("100:175 10:318 75:35 20:225 50:60 15:265 8:167 10000000coins:50 30:55 25:147 60:50 6:120 80:30 40:20");
    returns(0.9302, 0x4e92414bb0257e46);

    fromBet(1'000'000);
    // Only the weight of the fortune differs from the block before, 101 instead of 50. At
    // 1,000,000 it is worth 10 bets, like the wedge of 10.
    turn("100:175 10:318 75:35 20:225 50:60 15:265 8:167 10000000coins:101 30:55 25:147 60:50 6:120 80:30 40:20");
    returns(0.9238, 0xab89da87d7d69413);
}
