/*
 * Builds small machines around wheels, pick boards, coins, lamps, jackpots, meters, reel prizes
 * and drum offers, and compares what these parts report about a spin with what the spin pays. A
 * test describes its machine, may force what a part will show, plays, and then asks the rule
 * object for its record of the spin. The order matters: a choice has to be forced before the game
 * it is meant for, and meters carry their count from one game to the next on the same machine. The
 * play helper gives wins in bets, while totalWin gives coins, 100 to a bet unless a test says
 * otherwise.
 */
#include "engine/testing/ExpectErrors.h"
#include "slots/engine/parts/AtAverageBet.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/parts/MeterRule.h"
#include "slots/engine/parts/PickBoardRule.h"
#include "slots/engine/parts/WheelRule.h"
#include "slots/engine/parts/tests/PartsTest.h"

// Wheels, boards, coins and meters: what they show is what they pay.
namespace pyxa {
namespace {

using testing::ElementsAre;
using Wins = std::vector<double>;

TEST(Wheel, PaysTheWedgeOnWhichItStops) {
    const auto machine = toyWith(Wheel{.When = "any=3 S", .Wedges = "5 1.15 FreeSpins*2 Next"}, [](ToyMachine& m) {
        m.add(FreeSpins{});
        m.add(Wheel{.Name = "Next", .Wedges = "50"});
    });
    const auto& wheel = machine->part<WheelRule>("Wheel");
    // The texts that a tester may force are the wedges as they are written, with "rnd" in front
    // for a free draw.
    EXPECT_THAT(wheel.cheats(), ElementsAre("rnd", "5", "1.15", "FreeSpins*2", "Next"));
    struct {
        std::string wedge;
        int index;
        std::int64_t coins;  // that the wheel tells
        Wins wins;
    } const cases[] = {
        {"5", 0, 500, {5}}, {"1.15", 1, 115, {1.15}}, {"FreeSpins*2", 2, 0, {0, 0, 0}}, {"Next", 3, 0, {50}}};
    for (const auto& test : cases) {
        machine->part("Wheel").force(test.wedge);
        EXPECT_EQ(play(*machine, "SSS"), test.wins) << test.wedge;
        const Spin& spin = *machine->game().front();
        EXPECT_THAT(wheel.in(spin)->Wedges, ElementsAre(test.index));
        EXPECT_EQ(wheel.in(spin)->Win, test.coins);
        // The wedge "Next" wins nothing by itself, so the first wheel reports 0 coins. The 50
        // bets, 5000 coins, come from the second wheel that it opens.
        EXPECT_EQ(spin.totalWin(), test.index == 3 ? 5000 : test.coins);
    }
    play(*machine, "SSX");
    EXPECT_FALSE(wheel.in(*machine->game().front()));

    // Takes back the wedge forced last, so that the wheel draws again.
    machine->part("Wheel").force("rnd");
    int stops[4] = {};
    for (int game = 0; game < 4000; game++) {
        play(*machine, "SSS");
        const WheelTurned& turned = *wheel.in(*machine->game().front());
        stops[turned.Wedges[0]]++;
    }
    // Four wedges of equal weight should come 1000 times each in 4000 games. The standard
    // deviation is about 27, so a margin of 150 is more than five of them and a fair wheel
    // practically never fails here.
    for (int times : stops) EXPECT_NEAR(times, 1000, 150);
}

// A machine that lacks a part, or never opens one, is found out before anybody plays it, and an empty table by the
// first game that draws from it.
TEST(Parts, TellWhatTheyLackWithTheirLine) {
    const std::pair<ToyMachine::File, std::string> faults[] = {
        {[](ToyMachine& m) { m.add(Wheel{.Wedges = "5"}); }, "Nothing opens 'Wheel'"},
        {[](ToyMachine& m) { m.add(FreeSpins{.Count = "8"}); }, "Nothing opens 'FreeSpins'"},
        {[](ToyMachine& m) { m.add(PickBoard{.When = "any=3 S", .Prizes = "1", .For = "Coins"}); },
         "The machine has no part 'Coins'"},
        {[](ToyMachine& m) {
             // Two lines make two reels, one fewer than the base game has.
             m.reels("free", "0 | A \n 0 | A");
             m.add(FreeSpins{.When = "any=3 S", .Count = "8", .Reels = "free"});
         },
         "There are 2 reels 'free', but 3 in the base game"},
        {[](ToyMachine& m) { m.add(Wheel{.When = "any=3 S"}); }, "There is nothing to draw from an empty table"},
    };
    for (const auto& [fault, message] : faults) {
        // Building and playing are tried together, because the empty table is noticed by a draw
        // and the other faults sooner. The greeting is there since toyWith needs some part to add.
        const auto tryIt = [&] { play(*toyWith(Greeting{.Symbols = "S"}, fault), "SSS"); };
        // The message begins with the file in which the part was described. If these cases move to
        // another file, the expected beginning has to change too.
        EXPECT_THAT(tryIt, testing::ThrowsMessage<std::invalid_argument>(
                               testing::AllOf(testing::StartsWith("PrizesTest.cpp:"), testing::HasSubstr(message))));
    }
}

// Fewer of them may be enough there.
TEST(Wheel, SymbolsThatTurnItOnlyInFreeSpinsAreNotGreetedBefore) {
    const auto machine = toyWith(Wheel{.When = "any>=2 S", .Wedges = "5", .In = "FreeSpins"},
                                 [](ToyMachine& m) { m.add(FreeSpins{.When = "any=3 C", .Count = "1"}); });
    const Trigger& trigger = machine->part<WheelRule>("Wheel").When;
    // The same SSX is looked at twice, first in the base game and then as the free spin that CCC
    // has won. Only the kind of spin differs, so it alone decides the greeting.
    play(*machine, "SSX");
    EXPECT_FALSE(trigger.isGreeted(*machine->game()[0], 1));
    play(*machine, "CCC SSX");
    EXPECT_TRUE(trigger.isGreeted(*machine->game()[1], 1));
}

// With two prizes a third turn must repeat one of them, hence no more than three wedges. 5 5 pays
// 5, while 5 7 5 and 5 7 7 both pay 5 + 7 = 12. Nothing is forced, so 50 games are played to meet
// both endings.
TEST(Wheel, MayTurnOnUntilAPrizeComesAgain) {
    const auto machine = toyWith(Wheel{.When = "any=3 S", .Wedges = "5 7", .TurnsOn = true});
    const auto& wheel = machine->part<WheelRule>("Wheel");
    for (int game = 0; game < 50; game++) {
        const Wins wins = play(*machine, "SSS");
        const std::vector<int>& wedges = wheel.in(*machine->game().front())->Wedges;
        const double first = wedges[0] == 0 ? 5 : 7;
        EXPECT_THAT(wins, ElementsAre(wedges.size() == 2 ? first : 12)) << "the one that ends it pays nothing";
        EXPECT_LE(wedges.size(), 3U);
    }
}

TEST(Wheel, TurnsAgainForAPrizeThatIsPaidMoreOften) {
    const auto machine = toyWith(Wheel{.When = "any=3 S", .Wedges = "5 AGAIN"});
    const auto& wheel = machine->part<WheelRule>("Wheel");
    for (int game = 0; game < 50; game++) {
        const Wins wins = play(*machine, "SSS");
        const WheelTurned& turned = *wheel.in(*machine->game().front());
        // The last wedge is the 5 that ends the turning, and those before it are AGAIN.
        const auto again = static_cast<double>(turned.Wedges.size() - 1);
        // Each AGAIN adds two payments of the 5 instead of the one that it would get without them:
        // one makes 10, two make 20.
        EXPECT_THAT(wins, ElementsAre(again == 0 ? 5 : 5 * 2 * again));
        EXPECT_EQ(wheel.turnsLeft(turned, 0), 1) << "nobody may know before that it turns again";
    }
    // A single forced AGAIN holds for the first turn and the later ones are drawn. Were it to hold
    // for them too, the wheel would never stop. The win is therefore known only to be 10 or more.
    machine->part("Wheel").force("AGAIN");
    EXPECT_GE(play(*machine, "SSS")[0], 10) << "and it ends";
    machine->part("Wheel").force("AGAIN AGAIN 5");
    EXPECT_THAT(play(*machine, "SSS"), ElementsAre(20)) << "testers choose what comes after it, too";
}

// Forcing "all" shows DOUBLE first, then 5 and 7, and then 5 again, which ends the turning unpaid.
// What comes after DOUBLE counts twice: 2 * (5 + 7) = 24 bets, or 2400 coins.
TEST(Wheel, DoublesWhatFollows) {
    const auto machine = toyWith(Wheel{.When = "any=3 S", .Wedges = "5 DOUBLE 7", .TurnsOn = true});
    machine->part("Wheel").force("all");
    EXPECT_THAT(play(*machine, "SSS"), ElementsAre(24));
    const WheelTurned& turned = *machine->part<WheelRule>("Wheel").in(*machine->game().front());
    EXPECT_THAT(turned.Wedges, ElementsAre(1, 0, 2, 0));
    EXPECT_EQ(turned.Win, 2400);
}

TEST(Wheel, GivesMoreThanItsWedge) {
    // Only the first of the four wedges 1, 2, 4 and 8 has any weight, so the wheel stops there.
    // One S pays that wedge, 1 bet. A second S adds the neighbour before it, which is the 8 at the
    // other end of the round: 1 + 8 = 9. A third adds the one behind it: 1 + 8 + 2 = 11. In the
    // case of MultipliesWin, the line AAA is worth 3 bets and the wedge makes it 3 * 4 = 12.
    struct {
        Wheel wheel;
        std::string symbols;
        std::int64_t coins;  // at a bet of 100
    } const cases[] = {
        {{.When = "any=3 S", .Wedges = "7000coins"}, "SSS", 7000},
        {{.When = "any>=2 S", .Wedges = "5", .TimesFor = "3:2"}, "SSX", 500},
        {{.When = "any>=2 S", .Wedges = "5", .TimesFor = "3:2"}, "SSS", 1000},
        {{.When = "all A on line", .Wedges = "4", .MultipliesWin = true}, "AAA", 1200},
        {{.When = "any>=1 S", .Wedges = "1 2:0 4:0 8:0", .TakesNeighbours = true}, "SXX", 100},
        {{.When = "any>=1 S", .Wedges = "1 2:0 4:0 8:0", .TakesNeighbours = true}, "SSX", 900},
        {{.When = "any>=1 S", .Wedges = "1 2:0 4:0 8:0", .TakesNeighbours = true}, "SSS", 1100},
    };
    for (const auto& test : cases) {
        const auto machine = toyWith(test.wheel);
        play(*machine, test.symbols);
        EXPECT_EQ(machine->game().front()->totalWin(), test.coins) << test.wheel.Wedges << " " << test.symbols;
    }

    // SSS meets the conditions of both wheels, as "all S C" is also true of S alone. Unless holds
    // the mixed one back, or the spin would win 50 + 5. SCS opens just the mixed one.
    const auto two = toyWith(Wheel{.Name = "Mixed", .When = "all S C on line", .Unless = "Wheel", .Wedges = "5"},
                             [](ToyMachine& m) { m.add(Wheel{.When = "all S on line", .Wedges = "50"}); });
    EXPECT_THAT(play(*two, "SSS"), ElementsAre(50));
    EXPECT_THAT(play(*two, "SCS"), ElementsAre(5));
}

TEST(PickBoard, PaysWhatItsPicksUncover) {
    const auto machine = toyWith(PickBoard{.When = "any=3 S", .Picks = 3, .Prizes = "10 25 100"});
    const auto& board = machine->part<PickBoardRule>("PickBoard");
    for (int game = 0; game < 20; game++) {
        const Wins wins = play(*machine, "SSS");
        double shown = 0;
        const PicksDrawn& drawn = *board.in(*machine->game().front());
        ASSERT_EQ(drawn.Indexes.size(), 3U);
        // The indexes point into the board's list of prizes, so the sum is taken from what the
        // player has seen and not from the win.
        for (int index : drawn.Indexes) shown += board.Prize[static_cast<std::size_t>(index)].Factor;
        EXPECT_THAT(wins, ElementsAre(shown));
    }
    // Each text names a pick and its prize, so the three calls add to one another. The indexes
    // follow the order of the picks: 10, 100 and 25 are prizes 0, 2 and 1.
    for (const std::string fixed : {"1: 10", "2: 100", "3: 25"}) machine->part("PickBoard").force(fixed);
    EXPECT_THAT(play(*machine, "SSS"), ElementsAre(135));
    EXPECT_THAT(board.in(*machine->game().front())->Indexes, ElementsAre(0, 2, 1));
    EXPECT_THAT(play(*machine, "SSX"), ElementsAre(0));

    // 25 has no weight, so 10 is all that can be uncovered. Alike asks for three of a kind, and
    // they pay 10 once rather than 30.
    const auto alike = toyWith(PickBoard{.When = "any=3 S", .Picks = 5, .Prizes = "10 25:0", .Alike = 3});
    EXPECT_THAT(play(*alike, "SSS"), ElementsAre(10)) << "found three times, but a single prize";

    // A dealt board uses up its prizes, and the weights say how many there are of each. The second
    // pick can't have the one 25 again and takes the 10 that is left: 25 + 10 = 35.
    const auto dealt = toyWith(PickBoard{.When = "any=3 S", .Picks = 2, .Prizes = "10:1 25:1", .AreDealt = true});
    for (const std::string fixed : {"1: 25", "2: 25"}) dealt->part("PickBoard").force(fixed);
    EXPECT_THAT(play(*dealt, "SSS"), ElementsAre(35)) << "there is only one of them";
}

TEST(ValuedCoins, PayTheSumOfWhatIsWrittenOnThem) {
    const auto machine = toyWith(ValuedCoins{.Coin = "C", .Values = "0.5 2 10", .Pays = true});
    const auto& coins = machine->part<ValuedCoinsRule>("Coins");
    // Gathers the values seen in 50 games, 100 coins in all. The chance that one of three equally
    // likely values is missing from them is negligible.
    std::set<double> values;
    for (int game = 0; game < 50; game++) {
        const Wins wins = play(*machine, "CXC");
        const Spin& spin = *machine->game().front();
        const double left = spin.Reels[0].symbols()[0]->factor(), right = spin.Reels[2].symbols()[0]->factor();
        EXPECT_THAT(wins, ElementsAre(left + right));
        EXPECT_EQ(coins.count(spin), 2);
        values.insert({left, right});
    }
    EXPECT_THAT(values, ElementsAre(0.5, 2, 10)) << "each coin draws its own";
    EXPECT_THAT(play(*machine, "XXX"), ElementsAre(0));

    // Coins that belong to free spins are worth nothing in the base game, even if they show there.
    // SSS wins the one free spin, in which two coins pay 5 + 5.
    const auto elsewhere = toyWith(ValuedCoins{.Coin = "C", .Values = "5", .In = "FreeSpins", .Pays = true},
                                   [](ToyMachine& m) { m.add(FreeSpins{.When = "any=3 S", .Count = "1"}); });
    EXPECT_THAT(play(*elsewhere, "CCX"), ElementsAre(0));
    EXPECT_THAT(play(*elsewhere, "SSS CCX"), ElementsAre(0, 10));
}

TEST(ValuedCoins, TestersChooseThemOneByOneInEachGame) {
    // Without a tester's choice every coin would be 0.5, the one value with a weight. Any 2 or 10
    // must therefore have been forced, and "rnd" is sure to show 0.5.
    const auto machine = toyWith(ValuedCoins{.Coin = "C", .Values = "0.5:1 2:0 10:0"});
    struct {
        std::string text;
        Wins values;
    } const cases[] = {
        {"10", {10, 10, 10}}, {"2 10", {2, 10, 10}}, {"10 rnd", {10, 0.5, 0.5}}, {"rnd", {0.5, 0.5, 0.5}}};
    for (const auto& test : cases) {
        machine->part("Coins").force(test.text);
        // The last text in the list goes on for the coins that remain, and the list starts over in
        // each game. If it didn't, "2 10" would give 2 10 10 at first and 10 10 10 in the second
        // game. Deciding a game anew must start it over as well.
        for (int game = 0; game < 2; game++) {
            play(*machine, "CCC");
            if (game == 1) machine->answer(0);  // which decides the game anew
            Wins values;
            for (const SpunReel& reel : machine->game().front()->Reels) values.push_back(reel.symbols()[0]->factor());
            EXPECT_EQ(values, test.values) << test.text;
        }
    }
}

TEST(ActiveReels, OnlyCoinsUnderLitLampsPay) {
    // Either reel 1 is lit, three times out of four, or reels 2 and 3 are lit together. CCC thus
    // pays one coin or two, 5 or 10.
    const auto machine = toyWith(ActiveReels{.Sets = "1:3 23:1"}, [](ToyMachine& m) {
        m.add(FreeSpins{.When = "any=3 S", .Count = "1"});
        m.add(ValuedCoins{.Coin = "C", .Values = "5", .Pays = true, .On = "ActiveReels"});
    });
    std::set<double> wins;
    // The rarer set is missing from 50 games less than once in a million runs.
    for (int game = 0; game < 50; game++) wins.insert(play(*machine, "CCC")[0]);
    EXPECT_THAT(wins, ElementsAre(5, 10));
    machine->part("ActiveReels").force("1");
    // Both coins lie on reels whose lamps are dark.
    EXPECT_THAT(play(*machine, "XCC"), ElementsAre(0));
    EXPECT_THAT(play(*machine, "SSS CCC"), ElementsAre(0, 15)) << "free spins light all lamps";
    // There is no reel 4 on a machine with three, so it can't even be built.
    EXPECT_THROW(toyWith(ActiveReels{.Sets = "14"}), std::exception);
}

// Stands in for the server's meters. It tells the same amount of coins for whatever key it is
// asked, and writes down the key and the bet of each question.
struct ToyMeters : Meters {
    std::int64_t held = 0;
    std::vector<std::string> asked;
    std::int64_t gathered(const std::string& key, std::int64_t bet) override {
        asked.push_back(key + " " + std::to_string(bet));
        return held;
    }
};

// FIX pays 7 bets and has no meter. MINI pays 20 bets and, once in a game, what its meter holds:
// 2000 + 33 = 2033. Two MINI coins win 2 * 2000 + 33 = 4033, of which 2033 are claimed from the
// meter. A negative meter counts as empty.
TEST(MachineJackpots, PayTheirFirstAmountAlwaysAndWhatTheyHoldOnce) {
    const auto machine = toyWith(Jackpots{.Tiers = "FIX 7, MINI 20 0.004"}, [](ToyMachine& m) {
        m.add(FreeSpins{.When = "any=3 S", .Count = "1"});
        m.add(ValuedCoins{.Coin = "C", .Values = "20 MINI FIX", .Pays = true});
    });
    ToyMeters meters;
    machine->Jackpots = &meters;
    const struct {
        std::string_view coin, symbols;
        std::int64_t held;
        std::vector<std::int64_t> wins;
        std::optional<std::int64_t> claimed;
    } cases[] = {
        {"20", "CXX", 33, {2000}, {}},  // as much, but no jackpot
        {"FIX", "CXX", 33, {700}, {}},     {"MINI", "CXX", 33, {2033}, 2033},
        {"MINI", "CCX", 33, {4033}, 2033}, {"MINI", "SSS CXX", 33, {0, 2033}, 2033},
        {"MINI", "CXX", -5, {2000}, 2000},
    };
    const auto& jackpots = machine->part<JackpotsRule>("Jackpots");
    for (const auto& test : cases) {
        machine->part("Coins").force(test.coin);
        meters.held = test.held;
        play(*machine, test.symbols);
        std::vector<std::int64_t> wins;
        for (const auto& spin : machine->game()) wins.push_back(spin->totalWin());
        EXPECT_EQ(wins, test.wins) << test.coin << " " << test.symbols;
        // Jackpots are numbered in the order of Tiers, so 1 is MINI. A win without it, even one of
        // the same size, must claim nothing.
        EXPECT_EQ(jackpots.claimed(machine->game(), 1), test.claimed);
    }
    // Also shows that nobody asks for FIX.
    EXPECT_THAT(meters.asked, testing::Each("toy-jackpot-mini 100"));
    machine->IsSimulation = true;
    play(*machine, "CXX");
    EXPECT_EQ(machine->game().front()->totalWin(), 2000);
}

TEST(MachineJackpots, AreMultipliedWithAllTheyHold) {
    const auto machine = toyWith(Jackpots{.Tiers = "MINI 20 0.004"}, [](ToyMachine& m) {
        // The name of the line win is that of the tier, which makes CCC pay the jackpot without
        // any coin.
        m.lines(1, "MINI 20 all C");
        m.add(FreeSpins{.When = "any=3 S", .Count = "1", .Times = 3});
    });
    ToyMeters meters;
    meters.held = 33;
    machine->Jackpots = &meters;
    play(*machine, "SSS CCC");
    // The free spin multiplies the meter's 33 coins along with the first amount: 3 * (2000 + 33) =
    // 6099.
    EXPECT_EQ(machine->game().back()->totalWin(), 3 * 2033);
    const auto& jackpots = machine->part<JackpotsRule>("Jackpots");
    EXPECT_EQ(jackpots.claimed(machine->game(), 0), 2033) << "once, by the server's meter";
}

// A jackpot that consists of others pays what these have gathered, unless the same game has paid it before. However
// often a game is decided anew, the meters are read once.
TEST(MachineJackpots, MayConsistOfOthers) {
    const auto machine = toyWith(Jackpots{.Tiers = "A 10 0.1, B 20 0.1, BOTH 50 of A B"}, [](ToyMachine& m) {
        m.add(ValuedCoins{.Coin = "C", .Values = "A B BOTH", .Pays = true});
        m.add(FreeSpins{.When = "any=3 S", .Count = "1"});
    });
    ToyMeters meters;
    meters.held = 7;
    machine->Jackpots = &meters;
    const auto& jackpots = machine->part<JackpotsRule>("Jackpots");
    const auto winOf = [&](std::string_view coin) {
        machine->part("Coins").force(coin);
        play(*machine, "CXX");
        return machine->game().front()->totalWin();
    };
    // BOTH pays its own 50 bets and the 7 coins of each meter: 5000 + 7 + 7. The claims are made
    // against A and B, each with its own first amount: 1000 + 7 and 2000 + 7.
    EXPECT_EQ(winOf("BOTH"), 5014);
    EXPECT_EQ(jackpots.claimed(machine->game(), 0), 1007);
    EXPECT_EQ(jackpots.claimed(machine->game(), 1), 2007);
    EXPECT_EQ(jackpots.claimed(machine->game(), 2), std::nullopt) << "the server keeps no meter of its own for it";
    // The meters change while the game is still the same. It has to keep the 14 coins that it has
    // read, even when answer decides it anew, or the player would see the win change.
    meters.held = 9000;
    EXPECT_EQ(jackpots.gathered("BOTH"), 14);
    machine->answer(0);
    EXPECT_EQ(machine->game().front()->totalWin(), 5014);
    // A new game reads the meters again: 1000 + 9000. B was not won this time, so there is nothing
    // to claim for it.
    EXPECT_EQ(winOf("A"), 10000);
    EXPECT_EQ(jackpots.claimed(machine->game(), 1), std::nullopt);
}

TEST(MachineJackpots, MayBeDrawnByALightOverTheirMeters) {
    const Jackpots drawn{.Tiers = "MINI 7, MAXI 20 0.004", .Draws = "MINI:3 MAXI:1", .When = "any=3 S"};
    // The light can be started by three S or by a wheel whose only wedge names the part. Both ways
    // must lead to the same draw.
    const auto machine = toyWith(drawn, [](ToyMachine& m) { m.add(Wheel{.When = "any=3 C", .Wedges = "Jackpots"}); });
    ToyMeters meters;
    meters.held = 33;
    machine->Jackpots = &meters;
    const auto& jackpots = machine->part<JackpotsRule>("Jackpots");
    for (const char* symbols : {"SSS", "CCC"}) {
        // Keeps the win for each jackpot drawn. In 50 games both turn up, as MAXI comes once in
        // four draws, and they pay 700 and 2000 + 33.
        std::map<int, std::int64_t> wins;
        for (int game = 0; game < 50; game++) {
            play(*machine, symbols);
            const Spin& spin = *machine->game().front();
            wins[jackpots.in(spin)->Drawn] = spin.totalWin();
        }
        EXPECT_THAT(wins, ElementsAre(std::pair(0, 700), std::pair(1, 2033))) << symbols;
    }
    EXPECT_THAT(play(*machine, "SSX"), ElementsAre(0));
}

TEST(Meter, OpensAnotherPartWhenItIsFull) {
    const auto machine = toyWith(Meter{.Counts = "C", .Goals = "4", .Opens = "Wheel"},
                                 [](ToyMachine& m) { m.add(Wheel{.Wedges = "7"}); });
    const auto& meter = machine->part<MeterRule>("Meter");
    EXPECT_THAT(play(*machine, "CXC"), ElementsAre(0));
    EXPECT_THAT(play(*machine, "XXX"), ElementsAre(0));
    EXPECT_EQ(meter.count(), 2);
    // 2 + 3 = 5 coins are one more than the goal. The spin reports 4, and the meter begins again
    // at 0: the coin too many is lost, unlike with goals in turn.
    EXPECT_THAT(play(*machine, "CCC"), ElementsAre(7));
    const MeterFilled& filled = *meter.in(*machine->game().front());
    EXPECT_TRUE(filled.IsFull);
    EXPECT_EQ(filled.Count, 4) << "as the player sees it";
    EXPECT_EQ(meter.count(), 0);
    // Leaves a single coin missing, so a spin without one opens nothing and the next C does.
    machine->part("Meter").force("nearly full");
    EXPECT_THAT(play(*machine, "XXX"), ElementsAre(0));
    EXPECT_THAT(play(*machine, "CXX"), ElementsAre(7));
}

TEST(Meter, GoesOnToItsNextGoalWithWhatWasTooMuch) {
    const auto machine =
        toyWith(Meter{.Counts = "C", .Goals = "2 3", .AreInTurn = true, .Opens = "Wheel", .IsPerBet = true},
                [](ToyMachine& m) { m.add(Wheel{.Wedges = "7"}); });
    // Three coins reach the goal of 2, and the one left over counts towards the goal of 3.
    EXPECT_THAT(play(*machine, "CCC"), ElementsAre(7)) << "the first goal";
    EXPECT_EQ(machine->kept(true), R"({"MeterCount":1,"MeterGoal":3,"MeterReached":1})");
    EXPECT_THAT(play(*machine, "CXX"), ElementsAre(0));
    // 2 + 3 = 5 coins pass the goal of 3 and leave 2. That would fill the goal of 2 at once, so
    // the count is cut to 1. The wheel is opened with the number 2 and pays 2 * 7.
    EXPECT_THAT(play(*machine, "CCC"), ElementsAre(14)) << "the second one tells the wheel its number";
    EXPECT_EQ(machine->kept(true), R"({"MeterCount":1,"MeterGoal":2,"MeterReached":0})") << "and the first one follows";
    // The count is set and not added to the 1 that is there. It is gathered from the first goal
    // on: 4 coins pass the goal of 2 and leave 2 of the next 3.
    for (const auto& [text, kept] : {std::pair("count 1", R"({"MeterCount":1,"MeterGoal":2,"MeterReached":0})"),
                                     std::pair("count 4", R"({"MeterCount":2,"MeterGoal":3,"MeterReached":1})")}) {
        machine->part("Meter").force(text);
        EXPECT_EQ(machine->kept(true), kept) << "as if a player had gathered them";
    }
    machine->restore(R"({"MeterCount":9,"MeterGoal":3})", true);
    EXPECT_THAT(play(*machine, "XXX"), ElementsAre(0)) << "a full meter would have been emptied";

    // EndsEmpty concerns the last goal alone. The coin left over from the first is still carried
    // on, but 1 + 3 = 4 coins at the goal of 3 leave nothing for the next round.
    const auto ending = toyWith(
        Meter{.Counts = "C", .Goals = "2 3", .AreInTurn = true, .EndsEmpty = true, .Opens = "Wheel", .IsPerBet = true},
        [](ToyMachine& m) { m.add(Wheel{.Wedges = "7"}); });
    play(*ending, "CCC");
    EXPECT_EQ(ending->kept(true), R"({"MeterCount":1,"MeterGoal":3,"MeterReached":1})");
    play(*ending, "CCC");
    EXPECT_EQ(ending->kept(true), R"({"MeterCount":0,"MeterGoal":2,"MeterReached":0})");
}

// The wheel pays 7, 14 and 21, by the place of the goal in the list. The first two goals are both
// 3, so their size can't tell which one has been reached, and the place has to be kept.
TEST(Meter, TellsGoalsInTurnApartThatAreEqual) {
    const auto machine = toyWith(Meter{.Counts = "C", .Goals = "3 3 2", .AreInTurn = true, .Opens = "Wheel"},
                                 [](ToyMachine& m) { m.add(Wheel{.Wedges = "7"}); });
    for (int goal = 1; goal <= 3; goal++) EXPECT_THAT(play(*machine, "CCC"), ElementsAre(7 * goal));
}

TEST(Meter, CollectsNothingBehindACover) {
    const auto machine = toyWith(Meter{.Counts = "C", .Goals = "9"}, [](ToyMachine& m) {
        m.add(SpreadingWilds{.Wild = "W", .Reels = "1 2 3", .Count = "1"});
    });
    const auto& meter = machine->part<MeterRule>("Meter");
    // The wild covers reel 2, whose C is then not collected. Only the one on reel 1 counts.
    machine->part("SpreadingWilds").force("010");
    play(*machine, "CCX");
    EXPECT_EQ(meter.count(), 1);
    EXPECT_EQ(meter.in(*machine->game().front())->Covered, 0b010U);
}

// Three small bets and a large one fill the meter, and the gift is played at their average: (3 *
// 100 + 700) / 4 = 250. The large one may also be the lower, as in (3 * 1000 + 200) / 4 = 800.
TEST(AtAverageBet, SmallBetsFillAMeterAndALargeOneTakesTheirAverage) {
    const auto machine = toyWith(Meter{.Counts = "C", .Goals = "4", .Opens = "AtAverageBet"}, [](ToyMachine& m) {
        m.oldTimer();
        m.add(AtAverageBet{.Opens = "Wheel"});
        m.add(Wheel{.Wedges = "7 FreeSpins*1"});
        m.add(FreeSpins{});
    });
    struct Bets {
        std::int64_t small, large, average;
    };
    for (const auto& [small, large, average] : {Bets{100, 700, 250}, {1000, 200, 800}, {10, 30, 15}}) {
        for (const char* wedge : {"7", "FreeSpins*1"}) {
            machine->part("Wheel").force(wedge);
            for (int i = 0; i < 3; i++) play(*machine, "CXX", small);
            // The fourth C opens the wheel. With the wedge for a free spin, a second group of
            // symbols is needed for that spin, and AAA there pays 3 bets instead of the wedge's 7.
            play(*machine, wedge[0] == '7' ? "CXX" : "CXX AAA", large);
            const Rules::Game game = machine->game();
            EXPECT_EQ(game.back()->totalWin(), (game.size() > 1 ? 3 : 7) * average) << wedge << " at " << large;
            // The spin that opens the gift already tells its bet, before a free spin is played at
            // it.
            EXPECT_EQ(game.front()->GiftBet, average);
        }
    }
    play(*machine, "AAA", 700);
    EXPECT_EQ(machine->game().front()->totalWin(), 3 * 700) << "the next game is the player's own again";
}

TEST(Meter, FillsByChanceAndStaysFullUntilItIsEmptied) {
    // Reels 1 and 3 add to the meter in every spin and reel 2 never does, so the count is certain:
    // 2, 4 and then 5, where the goal cuts off the sixth. No part is opened, so nothing empties
    // the meter.
    const auto machine = toyWith(Meter{.Chances = "1 0 1", .Goals = "5"});
    auto& meter = machine->part<MeterRule>("Meter");
    for (const auto& [count, isNew] : {std::pair(2, false), {4, false}, {5, true}, {5, false}}) {
        play(*machine, "XXX");
        const MeterFilled& filled = *meter.in(*machine->game().front());
        EXPECT_EQ(filled.Reels, 0b101U);
        EXPECT_EQ(filled.IsFull, isNew) << "which is told once";
        EXPECT_EQ(meter.count(), count);
    }
    // Until this call the meter stayed at 5. Afterwards it counts from 0 again.
    meter.empty();
    play(*machine, "XXX");
    EXPECT_EQ(meter.count(), 2);
}

TEST(Meter, ABankPaysWhatTheCoinsWereWorth) {
    const auto machine = toyWith(Meter{.Name = "Bank", .Counts = "C", .Goals = "4", .Opens = "Wheel", .Banks = "Coins"},
                                 [](ToyMachine& m) {
                                     m.add(ValuedCoins{.Coin = "C", .Values = "1.15"});
                                     m.add(Wheel{.Wedges = "1.5 3"});
                                 });
    const auto& bank = machine->part<MeterRule>("Bank");
    // Four coins of 1.15 bets bank 4 * 115 = 460 coins. The wedge multiplies the bank and not the
    // bet: 3 * 460 = 1380 and 1.5 * 460 = 690.
    for (const auto& [wedge, paid] : {std::pair("3", 1380), {"1.5", 690}}) {
        machine->part("Wheel").force(wedge);
        EXPECT_THAT(play(*machine, "CXX"), ElementsAre(0));
        EXPECT_EQ(bank.bank(), 115) << "as it is written on the coin";
        play(*machine, "CCC");
        const Spin& spin = *machine->game().front();
        // The spin remembers the bank that it has paid out, while the meter's own is already back
        // at 0.
        EXPECT_EQ(bank.in(spin)->Bank, 460);
        EXPECT_EQ(machine->part<WheelRule>("Wheel").in(spin)->Win, paid);
        EXPECT_EQ(spin.totalWin(), paid);
        EXPECT_EQ(bank.bank(), 0);
    }
}

TEST(Meter, IsKeptAndRepairedWhereItCanNotBe) {
    // The flag chooses which of two saved states holds the meter. The other one has to stay empty.
    for (const bool isPerBet : {false, true}) {
        const auto machine =
            toyWith(Meter{.Counts = "C", .Goals = "5 9", .Opens = "Wheel", .Banks = "Coins", .IsPerBet = isPerBet},
                    [](ToyMachine& m) {
                        m.add(ValuedCoins{.Coin = "C", .Values = "2"});
                        m.add(Wheel{.Wedges = "7"});
                    });
        const auto& meter = machine->part<MeterRule>("Meter");
        EXPECT_EQ(machine->kept(!isPerBet), "{}");
        play(*machine, "CXC");
        const std::string kept = machine->kept(isPerBet);
        // One of the goals 5 and 9 is drawn, so the test remembers which one it was. Two coins of
        // 2 bets make the bank of 400.
        const int goal = meter.goal();
        machine->restore("", isPerBet);
        EXPECT_EQ(meter.count() + meter.bank(), 0);
        machine->restore(kept, isPerBet);
        EXPECT_EQ(std::tuple(meter.count(), meter.goal(), meter.bank()), std::tuple(2, goal, 400));

        // 99 coins are cut to one fewer than the goal, as a full meter is never saved, and a bank
        // below zero becomes 0. A goal that isn't in the list is replaced by one that is.
        machine->restore(R"({"MeterCount":99,"MeterGoal":5,"MeterBank":-3})", isPerBet);
        EXPECT_EQ(std::tuple(meter.count(), meter.goal(), meter.bank()), std::tuple(4, 5, 0));
        machine->restore(R"({"MeterCount":-1,"MeterGoal":7})", isPerBet);
        EXPECT_EQ(meter.count(), 0);
        EXPECT_THAT(meter.goal(), testing::AnyOf(5, 9));
    }
}

// A symbol pays the prize over its reel first and raises it afterwards. A doubles its own reel:
// after AXX and AAX the prizes are 20, 10 and 5, so CXA pays 20 + 5. Each C doubles all reels: CXX
// makes them 10, and the two in CCX make them 40. The second round shows that a new game begins at
// 5 again.
TEST(ReelPrizes, PayWhatTheyWereBeforeTheyRise) {
    const auto machine = toyWith(ReelPrizes{.Begins = 5, .Times = 2, .RaisesOne = "A", .RaisesAll = "C"},
                                 [](ToyMachine& m) { m.add(FreeSpins{.When = "any=3 S", .Count = "3"}); });
    for (int game = 0; game < 2; game++) {
        EXPECT_THAT(play(*machine, "SSS AXX AAX CXA"), ElementsAre(0, 5, 10 + 5, 20 + 5));
        EXPECT_THAT(play(*machine, "SSS CXX CCX XXA"), ElementsAre(0, 5, 10 + 10, 40));
    }
    EXPECT_THAT(play(*machine, "ACX"), ElementsAre(0)) << "only in free spins";
}

TEST(ReelPrizes, AreDrawnForEachReelUnlessTheyAreFixed) {
    const auto machine = toyWith(ReelPrizes{.Drawn = "7:1 50:0 100:0", .RaisesNone = "A", .RaisesAll = "C"},
                                 [](ToyMachine& m) { m.add(FreeSpins{.When = "any=3 S", .Count = "3"}); });
    // Only 7 can be drawn. A pays but raises nothing, and the C doubles all three reels, so the
    // last A finds 14.
    EXPECT_THAT(play(*machine, "SSS AXA CXX XAX"), ElementsAre(0, 7 + 7, 7, 14));
    machine->part("ReelPrizes").force("2=50");
    machine->part("ReelPrizes").force("3=100");
    // The 3 is what the line AAA wins besides the prizes.
    EXPECT_THAT(play(*machine, "SSS AAA XXX XAX"), ElementsAre(0, 7 + 50 + 100 + 3, 0, 50));
    // Frees reel 3 alone. Reel 2 keeps its forced 50.
    machine->part("ReelPrizes").force("3=rnd");
    EXPECT_THAT(play(*machine, "SSS XXA XAX XXX"), ElementsAre(0, 7, 50, 0));
}

// The last drum multiplies the sum of those before it: (2 + 5) * 2 = 14, and (1 + 1) * 1 = 2 on
// the last drums. Answer 0 takes an offer and 1 refuses it. The third offer can't be refused, so
// no question follows it.
TEST(DrumOffers, TheOfferThatIsTakenIsPaid) {
    const auto machine = toyWith(
        DrumOffers{.When = "any=3 S", .Drums = "tower", .LastDrums = "last", .Offers = 3, .WorthTaking = "10 20"},
        [](ToyMachine& m) {
            m.symbols("D1=1 D2=2 D5=5");
            m.reels("tower", "0 | D2 \n 0 | D5 \n 0 | D2");
            m.reels("last", "0 | D1 \n 0 | D1 \n 0 | D1");
        });
    EXPECT_THAT(play(*machine, "SSS"), ElementsAre((2 + 5) * 2)) << "who leaves has what was worth taking";
    // Asks first whether a question is open, so that a missing one shows up as a wrong win of 0.
    EXPECT_EQ(machine->openQuestion() ? machine->answer(0).front()->totalFactor() : 0, 14);
    play(*machine, "SSS");
    machine->answer(1);
    EXPECT_EQ(machine->game().front()->totalFactor(), 14);
    EXPECT_TRUE(machine->openQuestion());
    machine->answer(1);
    EXPECT_EQ(machine->game().front()->totalFactor(), 2) << "the last one is theirs";
    EXPECT_FALSE(machine->openQuestion());

    // A simulation answers for itself. 14 is less than the 20 wanted while two more offers are
    // left, but more than the 10 wanted when one is left, so the second offer is taken.
    machine->IsSimulation = true;
    EXPECT_THAT(play(*machine, "SSS"), ElementsAre(14)) << "worth taking when one more is left, though not before";
}

TEST(DrumOffers, TestersChooseWhatADrumShowsOfferByOffer) {
    const auto machine = toyWith(
        DrumOffers{.When = "any=3 S", .Drums = "tower", .LastDrums = "tower", .Offers = 3, .WorthTaking = "99 99"},
        [](ToyMachine& m) {
            m.symbols("D1=1 D2=2 D5=5");
            m.reels("tower", "0 | D1:1 D2:0 D5:0 \n 0 | D2");
        });
    // Drum 1 shows 5, then 2, and is free in the third offer, where only D1 has a weight. Drum 2
    // multiplies by 2 throughout, which gives 10, 4 and 2.
    machine->part("DrumOffers").force("1: 5 2 rnd");
    play(*machine, "SSS");
    std::vector<double> offers{machine->answer(0).front()->totalFactor()};
    // An offer that is taken ends the game, so a new one is played for each later offer, and the
    // forced list begins again with it. After two refusals no question is open and the game is
    // read as it stands.
    for (int refused = 1; refused <= 2; refused++) {
        play(*machine, "SSS");
        for (int i = 0; i < refused; i++) machine->answer(1);
        offers.push_back((machine->openQuestion() ? machine->answer(0) : machine->game()).front()->totalFactor());
    }
    EXPECT_THAT(offers, ElementsAre(5 * 2, 2 * 2, 1 * 2));
}

}  // namespace
}  // namespace pyxa
