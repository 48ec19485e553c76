/*
 * Plays machines by their titles with forced stops, symbols or wheel results, and checks what they
 * pay, hold and remember. A test builds a Rules, forces outcomes on the machine or on one of its
 * parts, and only then calls play, which gives the spins of one game with the base spin in front.
 * Where the machine asks the player something, openQuestion tells so and answer changes the game,
 * so that game() has to be read again afterwards. Progress between games goes through kept and
 * restore as JSON text, which is how a player who leaves and comes back is imitated. Two helpers
 * reduce a spin or a game to numbers.
 */
#include <gmock/gmock.h>

#include <set>

#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/machines/Titles.h"

// Features that only one machine has.
namespace pyxa {
namespace {

// Adds up what the callback gives for each symbol on each reel of the spin. A callback that
// returns a bool makes it a count, as true adds 1.
template <class Of>
double sumInSight(const Spin& spin, const Of& of) {
    double sum = 0;
    for (const SpunReel& reel : spin.Reels) {
        for (Symbol symbol : reel.symbols()) sum += of(*symbol);
    }
    return sum;
}

// One factor for each spin in the order of play, so element 0 is the base spin and a game without
// further spins gives a single element.
std::vector<double> winsOf(Rules::Game game) {
    std::vector<double> wins;
    for (const auto& spin : game) wins.push_back(spin->totalFactor());
    return wins;
}

// Respins that the last free spin wins go on with its reels, and are told as a part of the free spins.
TEST(Machines, ARoundOfTheLastFreeSpinBelongsToThem) {
    for (const auto& [name, trigger, round] :
         {std::tuple("Machine119", std::vector{7, 8, 8, 8, 15}, std::vector{1, 4, 4, 10, 6}),
          std::tuple("Machine127", std::vector{3, 34, 9, 18, 5}, std::vector<int>())}) {
        SCOPED_TRACE(name);
        Rules rules(*findTitle(name));
        const Part& freeSpins = rules.part("FreeSpins");
        bool wasLast = false;
        // Only the base spin is forced. Whether the last free spin wins a round is left to chance,
        // so games are played until one ends that way, 2000 at most.
        for (int i = 0; i < 2000 && !wasLast; i++) {
            std::vector<std::vector<int>> stops{trigger};
            rules.force(stops);
            const Rules::Game game = rules.play(1000);
            const Spin& last = *game.back();
            // With fewer than three modes, the last spin is not a round within the free spins, and
            // the game says nothing about this test.
            if (last.Modes.size() < 3) continue;
            wasLast = true;
            EXPECT_EQ(last.Modes[1].Part, freeSpins.Number);
            // The respin has to turn on the strip of the free reels, not on that of the base game.
            const auto strip = rules.Tables.reels("free")->Reels.front().strip();
            EXPECT_TRUE(std::ranges::equal(last.Reels.front().reel().strip(), strip));
        }
        // Without this the test would also pass if no game had ever got as far as the checks
        // above.
        EXPECT_TRUE(wasLast);
    }
}

// In free spins, as all other wins.
TEST(Machine003, MultipliesWhatDrumsPayByEveryWildInSight) {
    Rules machine(*findTitle("Machine003"));
    machine.part("DrawnSymbols").force("WILD3X");
    // Stops are used up in order: the drums land in the base spin, the two wilds in the first free
    // spin.
    const std::vector<int> threeDrums{13, 46, 27, 27, 10}, andTwoWilds{26, 50, 27, 41, 24};
    machine.force({threeDrums, andTwoWilds});
    const Rules::Game spins = machine.play(100);
    EXPECT_EQ(spins[0]->getCombo("SCAT1_3")->Factor, 2);
    // The wilds multiply one another: 2 * 3 * 3 = 18, where adding them up would give 2 * 6 = 12.
    EXPECT_EQ(spins[1]->getCombo("SCAT1_3")->Factor, 2 * 3 * 3);
}

TEST(Machine024, PaysWhatTheTrumpetCallsOnOtherLinesAlone) {
    Rules machine(*findTitle("Machine024"));
    // The lines at stops 3, 10, 2 pay 5, 8 and 8. "+20" is added to each of the three, which makes
    // 21 + 60 = 81, while "5X" multiplies their sum to 105.
    struct {
        std::string_view extra;
        std::vector<int> stops;
        double wins;
    } const cases[] = {
        {"+20", {3, 10, 2}, 5 + 8 + 8 + 3 * 20}, {"5X", {3, 10, 2}, 5 * (5 + 8 + 8)}, {"2X", {3, 3, 3}, 200}};
    for (const auto& [extra, stops, wins] : cases) {
        machine.part("SecondLine").force(extra);
        machine.force({stops});
        // Comparing whole vectors also checks that there are exactly two spins and that the first
        // of them pays nothing.
        EXPECT_EQ(winsOf(machine.play(100)), (std::vector<double>{0, wins})) << extra;
    }
}

// Reels full of diamonds are held, diamonds never get fewer, and only those of the last respin pay.
TEST(Machine031, PaysForTheDiamondsThatAreThereAtTheEnd) {
    Rules machine(*findTitle("Machine031"));
    const auto diamonds = [&](const Spin& spin) {
        return static_cast<int>(sumInSight(spin, [](const SlotSymbol& symbol) { return symbol.Name == "DIAMOND"; }));
    };
    // What a number of diamonds pays. A count below 3 isn't in the map, so at() would throw and
    // fail the test.
    const std::map<int, double> pays{{3, 1}, {4, 5}, {5, 10}, {6, 25}, {7, 50}, {8, 250}, {9, 1000}};
    std::set<std::size_t> respins;
    // One or two reels are full of diamonds from the start. In the third case the last reel stops
    // just one place beyond its full position.
    for (const std::vector<int>& landed : {std::vector{10, 2, 3}, {10, 10, 3}, {10, 10, 11}}) {
        for (int game = 0; game < 500; game++) {
            machine.force({landed});
            const Rules::Game spins = machine.play(100);
            respins.insert(spins.size() - 1);
            // Begins at 1 because each respin is compared with the spin before it. In this way
            // every spin but the last is found to pay nothing.
            for (std::size_t i = 1; i < spins.size(); i++) {
                EXPECT_EQ(spins[i]->Reels[0].stop(), 10);
                EXPECT_GE(diamonds(*spins[i]), diamonds(*spins[i - 1]));
                EXPECT_EQ(spins[i - 1]->totalFactor(), 0);
            }
            EXPECT_EQ(spins.back()->totalFactor(), pays.at(diamonds(*spins.back())));
        }
    }
    // A set is sorted and has no duplicates, so this means that one respin and two respins have
    // both occurred in the 1500 games, and no other number.
    EXPECT_THAT(respins, testing::ElementsAre(1, 2));

    // Nine diamonds fill the window at once, so the base spin pays the 1000 itself and no respin
    // follows.
    machine.force({{10, 10, 10}});
    EXPECT_THAT(winsOf(machine.play(100)), testing::ElementsAre(1000)) << "there is no room for more";
}

// Three pieces of the hoop are enough, however many the free spins show.
TEST(Machine033, TriesUntilItWinsAndTheLastTryDoes) {
    Rules machine(*findTitle("Machine033"));
    std::size_t most = 0;
    for (int game = 0; game < 100; game++) {
        machine.force("HAMMER");
        const std::vector<double> wins = winsOf(machine.play(100));
        EXPECT_GT(wins.back(), 0);
        // The base spin is left out and the last one wins, so all between them must be zero: of 6
        // spins, 4. The signed size keeps a game of one spin from wrapping around; it would give
        // -1 and fail.
        EXPECT_EQ(std::ranges::count(wins.begin() + 1, wins.end(), 0), std::ssize(wins) - 2);
        most = std::max(most, wins.size());
    }
    // The longest game is the base spin with five tries. Reaching it shows that the machine
    // doesn't win too early each time.
    EXPECT_EQ(most, 6U);
}

TEST(Machine073, MultipliesWhatFreeSpinsHaveWonForAWholeHoop) {
    Rules machine(*findTitle("Machine073"));
    // Fixes five free spins, which with the base spin use up the six stops forced below, and a
    // last wheel of 50.
    machine.part("Wheel").force("FreeSpins*5");
    machine.part("LastWheel").force("50");
    const std::vector<int> onePiece{0, 0, 8}, wholeHoop{0, 0, 10}, hats{5, 1, 5}, nothing{0, 0, 0};
    machine.force({onePiece, hats, wholeHoop, nothing, onePiece, nothing});
    // The hoop is whole in the third spin already, but its multiplier waits for the last one. It
    // doesn't show in the factors, only in totalWin.
    EXPECT_THAT(winsOf(machine.play(100)), testing::ElementsAre(0, 400, 0, 0, 0, 0));
    // The hats pay 400 bets of 100, which is 40000. Times 50 that would be 2000000, and as 40000
    // are paid already, the last spin adds the other 49 parts.
    EXPECT_EQ(machine.game().back()->totalWin(), 49 * 40000) << "besides the 40000";

    // Three spins show one piece here, but one of them is the base spin, and that isn't enough for
    // the multiplier.
    machine.force({onePiece, hats, onePiece, onePiece, nothing, nothing});
    machine.play(100);
    EXPECT_EQ(machine.game().back()->totalWin(), 0);
}

// Noughts are held, and a blank before them turns once again.
TEST(Machine076, HoldsNoughtsUntilTheFirstReelHasHadTwoChances) {
    Rules machine(*findTitle("Machine076"));
    // Counts games by their number of spins. Only the places 2 and 3 are used, so that the size
    // can serve as the index.
    std::array<int, 4> games{};
    for (int game = 0; game < 200; game++) {
        machine.force("BLANK O O");
        const Rules::Game spins = machine.play(100);
        for (const auto& spin : spins.subspan(1)) {
            EXPECT_FALSE(spin->Reels[0].IsHeld);
            EXPECT_TRUE(spin->Reels[1].IsHeld && spin->Reels[2].IsHeld);
        }
        // Symbol 1 is the middle one of the reel. If the first respin leaves a blank there, a
        // second respin must follow, which makes three spins instead of two.
        const bool isBlank = spins[1]->Reels[0].symbols()[1]->Name == "BL";
        ASSERT_EQ(spins.size(), isBlank ? 3U : 2U);
        games[spins.size()]++;
    }
    // Both courses must have come up in the 200 games, or one of the two sizes would have gone
    // unchecked.
    EXPECT_GT(games[2], 0);
    EXPECT_GT(games[3], 0);
}

// Whoever leaves has the offer on the table, and what the line has won besides.
TEST(Machine076, MakesFiveOffersOfWhichTheLastIsTaken) {
    Rules machine(*findTitle("Machine076"));
    machine.force("BASE+BONUS");
    machine.play(100);
    // The first offer comes with play, and each answer of 1 turns one down for the next. Four
    // refusals lead to the fifth offer, which leaves nothing to ask.
    for (int offer = 1; offer < 5; offer++) {
        ASSERT_TRUE(machine.openQuestion()) << offer;
        const Spin& spin = *machine.game().front();
        // The offer is part of the win before it is accepted: 5.5 from the line and the stacks on
        // top. So the game is complete if the player never answers.
        EXPECT_EQ(spin.totalFactor(), 5.5 + spin.getCombo("MoneyStacks")->Factor);
        machine.answer(1);
    }
    EXPECT_FALSE(machine.openQuestion());
    EXPECT_GE(machine.game().front()->getCombo("MoneyStacks")->Factor, 3);
}

TEST(Machine076, OffersWhatTestersWantToThoseWhoWaitToo) {
    Rules machine(*findTitle("Machine076"));
    // Each group is one offer: 1.5 + 1 + 0.5 = 3, then 50 + 25 + 10 = 85. The third offer finds no
    // group of its own and repeats the last one.
    machine.part("MoneyStacks").force("1.5+1+0.5 50+25+10");
    machine.force("BONUS");
    machine.play(100);
    for (double factor : {3, 85, 85}) {
        EXPECT_EQ(machine.game().front()->getCombo("MoneyStacks")->Factor, factor);
        machine.answer(1);
    }
}

TEST(Machine097, GivesCoinsToThoseWhoDontWantFreeSpins) {
    Rules machine(*findTitle("Machine097"));
    machine.part("CoinsForSpins").force("46");
    machine.force("Free Games x16");
    // The base spin and 16 free spins make 17. There may be more, as free spins can win others.
    EXPECT_GE(machine.play(100).size(), 17U);
    ASSERT_TRUE(machine.openQuestion());
    // Taking the coins removes the free spins that had been played already, so just the base spin
    // is left.
    ASSERT_EQ(machine.answer(1).size(), 1U);
    // 46 coins for each of 16 spins, in thirtieths of a bet, are about 24.53 bets. The fraction
    // has no exact binary form, hence the comparison with tolerance.
    EXPECT_DOUBLE_EQ(machine.game().front()->getCombo("CoinsForSpins")->Factor, 46 * 16 / 30.0);
    machine.force({{1, 1, 1, 1, 1}});
    EXPECT_EQ(machine.play(100).size(), 1U) << "the free spins are really gone";

    machine.force("Free Games x38");
    machine.play(100);
    // Answer 0 keeps the free spins, and the offer is then made again after the first of them.
    machine.answer(0);
    ASSERT_EQ(machine.openQuestion()->Spin, 1U) << "many are left after the first one, too";
    // Coins taken at that point leave the base spin and the one free spin that has been seen.
    EXPECT_EQ(machine.answer(1).size(), 2U);
}

// Thirtieths of a bet make whole coins only in the end.
TEST(Machine097, CutsTheCoinsOfAGameOnce) {
    Rules machine(*findTitle("Machine097"));
    for (const std::vector<std::vector<int>>& stops :
         {std::vector<std::vector<int>>{{34, 37, 26, 37, 14}}, {{14, 24, 4, 14, 7}}}) {
        machine.force(stops);
        machine.play(100);
        // Choosing the free spins gives the game several wins, whose fractions have to be carried
        // from spin to spin.
        if (machine.openQuestion()) machine.answer(0);
        double factor = 0;
        std::int64_t coins = 0;
        for (const auto& spin : machine.game()) {
            factor += spin->totalFactor();
            coins += spin->totalWin();
        }
        // The fractions are added before they are cut. Two spins of 5/30 at a bet of 100 are 16.67
        // coins each: cut one by one they would give 32, together they give 33. The 0.001 keeps a
        // sum that is a hair below a whole number from losing a coin.
        EXPECT_EQ(coins, static_cast<std::int64_t>(factor * 100 + 0.001));
    }
}

// The oldest wagon pays first, and a new train waits afterwards.
TEST(Machine103, MultipliesEachFreeSpinByOneWagon) {
    Rules machine(*findTitle("Machine103"));
    machine.restore(R"({"Multipliers@arrMaxSum":[10,3,2,2,2,2,5]})", true);
    std::vector<std::vector<int>> stops{{10, 10, 11}};
    stops.resize(8, {3, 3, 3});  // pay 3 in each free spin
    machine.force(stops);
    // The list is used from its end: 3 * 5 = 15 comes first, then four times 3 * 2, then 3 * 3 and
    // at last 3 * 10. The seven numbers match the seven free spins.
    EXPECT_THAT(winsOf(machine.play(100)), testing::ElementsAre(0, 15, 6, 6, 6, 6, 9, 30));
    EXPECT_EQ(machine.kept(true), R"({"Multipliers@arrMaxSum":[2,2,2,2,2,2,2]})");
    machine.force({{10, 1, 10}});
    machine.part("DrawnSymbols").force("W100");
    machine.play(100);
    // A new wagon is put at the front and will therefore be the last to pay. The list keeps its
    // length of seven.
    EXPECT_EQ(machine.kept(true), R"({"Multipliers@arrMaxSum":[100,2,2,2,2,2,2]})");
    machine.restore(R"({"Multipliers@arrMaxSum":[7,2,2,2,2,2,2]})", true);
    EXPECT_EQ(machine.kept(true), R"({"Multipliers@arrMaxSum":[2,2,2,2,2,2,2]})") << "there is no such wagon";
}

// Four keys open the first door, every five points of coins the next one, and the last door stays the last.
TEST(Machine120, PaysTheJackpotToWhichKeysAndCoinsHaveOpenedTheWay) {
    Rules machine(*findTitle("Machine120"));
    const auto& jackpots = machine.part<JackpotsRule>("Jackpots").tiers();
    std::size_t longest = 0, highest = 0;
    for (int game = 0; game < 300; game++) {
        // Games alternate between four and nine keys, so that both starting doors are tested.
        machine.force(game % 2 == 0 ? "KEYSx4" : "KEYSx9");
        const Rules::Game spins = machine.play(100);
        double points = 0;
        // The base spin is passed over: only coins of the spins after it count as points.
        for (const auto& spin : spins.subspan(1))
            points +=
                sumInSight(*spin, [](const SlotSymbol& s) { return s.Name.starts_with("COIN") ? s.factor() : 0; });
        // Nine keys start at door 5, and the cast drops incomplete fives: 12 points lead to 5 + 2
        // = 7. With 35 points it would be 12, which the limit brings back to 11, the index of the
        // last door.
        const std::size_t door =
            std::min<std::size_t>((game % 2 == 0 ? 0 : 5) + static_cast<std::size_t>(points / 5), 11);
        for (const auto& spin : spins)
            EXPECT_EQ(spin->featuresCombos().size(), spin == spins.back() ? 1U : 0U) << "once, with the last free spin";
        EXPECT_EQ(spins.back()->featuresCombos().front().RuleName, jackpots[door].Name) << points;
        longest = std::max(longest, spins.size());
        highest = std::max(highest, door);
    }
    EXPECT_GT(longest, 9U) << "coins have added some";
    // Makes sure that the last door has been reached at all, so that its place at the end of the
    // list is tested.
    EXPECT_EQ(highest, 11U);
}

// The second row and the first column are full.
TEST(Machine126, MultipliesFreeSpinsByTheMolesThatHaveWonThem) {
    Rules machine(*findTitle("Machine126"));
    machine.part("Field").force("no bomb");
    // The field is 5 by 5, row by row. The 3 stands where the full row and the full column cross,
    // and the 2 in the fourth row belongs to neither.
    machine.restore(R"({"Field":[2,0,0,0,0,3,4,5,6,7,8,0,0,0,0,9,0,2,0,0,10,0,0,0,0]})", true);
    std::vector<std::vector<int>> stops{{9, 8, 8}};
    stops.resize(10, {5, 5, 1});  // pay 5 in each free spin
    machine.force(stops);
    std::vector<double> wins;
    for (const auto& spin : machine.play(100)) wins.push_back(spin->totalFactor());
    // First the row pays from left to right, 5 times 3 to 7, then the column from top to bottom, 5
    // times 2, 8, 9 and 10. The crossing counts once, so there are 9 free spins and not 10.
    EXPECT_THAT(wins, testing::ElementsAre(0, 15, 20, 25, 30, 35, 10, 40, 45, 50));
    // The whole field is cleared, with the lone 2 that took no part in the win.
    EXPECT_EQ(machine.kept(true), R"({"Field":[0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0]})");
    // Five numbers can't be a field of 25. Nothing of them is taken over, not even the 2, which is
    // a valid entry above.
    machine.restore(R"({"Field":[2,1,-3,100,99]})", true);
    EXPECT_EQ(machine.kept(true), R"({"Field":[0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0]})");
}

// Whoever doesn't light the fuse keeps the powder; whoever does has none left, won or lost.
TEST(Machine130, StakesThePowderOnlyWhenAsked) {
    Rules machine(*findTitle("Machine130"));
    // Keeps the meter from moving in these games. The count would otherwise change from 399 and
    // the comparisons with the kept text would fail.
    machine.part("Meter").force("000");
    const std::string full = R"({"MeterCount":399,"MeterGoal":400})", empty = R"({"MeterCount":0,"MeterGoal":400})";
    for (const std::string_view outcome : {"super", "plain"}) {
        machine.restore(full, true);
        machine.part("Fuse").force(outcome);
        machine.force("BONUS");
        machine.play(100);
        ASSERT_TRUE(machine.openQuestion());
        // Must be checked before answering, since answer(1) spends the powder.
        EXPECT_EQ(machine.kept(true), full) << "who leaves has plain free spins";
        const Rules::Game game = machine.answer(1);
        EXPECT_EQ(machine.kept(true), empty);
        EXPECT_GE(game.size(), 8U);
        // Spin 1 is the first free spin. It has super reels when the fuse is forced to "super" and
        // must not have them otherwise.
        EXPECT_EQ(game[1]->Reels[0].reel().Id.starts_with("super"), outcome == "super");
    }
    // The loop has left the meter at 0, so this bonus comes without a question.
    machine.force("BONUS");
    machine.play(100);
    EXPECT_FALSE(machine.openQuestion()) << "nothing to stake";
}

// Whoever leaves before they have chosen has the coins that would have fallen.
TEST(Machine132, PaysTheCoinsThatFallOrWhatTheyAreWorthOnAverage) {
    Rules machine(*findTitle("Machine132"));
    // Forced once for all games of the loop, while the number of coins is forced anew for each
    // case.
    machine.part("Wheels").force("RAIN");
    for (const auto& [coins, average] : {std::pair{"coins 20", 174.0}, {"coins 100", 868}, {"coins 30", 260}}) {
        machine.part("Wheels").force(coins);
        machine.force("SCAT1");
        // The number is copied before answering, as it is compared with the game that answer gives
        // back.
        const double caught = machine.play(100).front()->getCombo("CoinRain")->Factor;
        ASSERT_TRUE(machine.openQuestion());
        EXPECT_EQ(machine.answer(0).front()->getCombo("CoinRain")->Factor, caught);
        // The first question is used up, so the other choice needs a game of its own. It pays the
        // fixed average, such as 174 for 20 coins, whatever would have fallen.
        machine.force("SCAT1");
        machine.play(100);
        EXPECT_EQ(machine.answer(1).front()->getCombo("CoinRain")->Factor, average);
    }
}

TEST(Machine132, PaysAPrizePlainlyBeforeTheGreatWheelTurnsAgain) {
    Rules machine(*findTitle("Machine132"));
    machine.part("Wheels").force("25");
    for (int game = 0; game < 20; game++) {
        machine.part("Wheels").force("times AGAIN");
        machine.force("SCAT1");
        const auto wins = machine.play(100).front()->featuresCombos();
        // With a single win, front and back would be the same entry and the two checks below would
        // contradict each other.
        ASSERT_GE(wins.size(), 2U);
        EXPECT_EQ(wins.front().Factor, 25);
        // The wheel that turns again gives the same 25, now 2 to 5 times.
        EXPECT_THAT(wins.back().Factor, testing::AnyOf(50, 75, 100, 125));
    }
}

// The fourth field of the first town has a prize for who lands there, and the fourteenth for who passes.
TEST(Machine117, PaysItsTourAtTheAverageBet) {
    Rules machine(*findTitle("Machine117"));
    // Plays one game that fills the meter and so sets off a tour of the given steps. As the reels
    // win nothing, the total is what the tour pays.
    const auto travel = [&](std::string_view steps, std::int64_t bet) {
        machine.part("Meter").force("nearly full");
        machine.part("Meter").force("100");
        machine.part("Tour").force(steps);
        machine.force({{1, 0, 1}});  // wins nothing
        return machine.play(bet).front()->totalWin();
    };
    machine.part("Meter").force("000");
    machine.force({{1, 0, 1}});
    machine.play(100);
    // The game before was played at 100 and this one at 300, so prizes are paid at their average
    // of 200.
    EXPECT_THAT(travel("4", 300), testing::AnyOf(20 * 200, 25 * 200, 50 * 200));
    EXPECT_EQ(travel("2", 200), 0);
    // 4 + 2 steps have been made, and the average of 100, 300 and 200 is still 200. The meter is
    // empty again after the tour.
    EXPECT_EQ(machine.kept(false),
              R"({"MeterCount":0,"MeterGoal":50,"MapIndex":0,"StepCount":6,"AvgBet":200,"SpinCount":3})");
    // From field 6 ten steps lead to 16, past the fourteenth, whose prize is included in these
    // sums.
    EXPECT_THAT(travel("10", 200),
                testing::AnyOf(35 * 200, 40 * 200, 45 * 200, 50 * 200, 65 * 200, 70 * 200, 75 * 200));
    // A town and counts that are out of range. The tour then starts from the beginning, and 20, 25
    // or 50 bets are paid at 100, the only bet that counts.
    machine.restore(R"({"MapIndex":10,"StepCount":-1,"AvgBet":-5,"SpinCount":-1})", false);
    EXPECT_THAT(travel("4", 100), testing::AnyOf(2000, 2500, 5000)) << "what can't be is forgotten";
}

// Nothing is left of a tour that is over but the way to the first town.
TEST(Machine117, BeginsItsTourAnewAfterTheLastTown) {
    Rules machine(*findTitle("Machine117"));
    // One point is missing in the last town. The average stays at 100, as the seven spins before
    // and this one were all played at 100.
    machine.restore(R"({"MeterCount":49,"MapIndex":9,"StepCount":45,"AvgBet":100,"SpinCount":7})", false);
    machine.part("Meter").force("111");
    machine.part("Tour").force("10");
    machine.force({{1, 0, 1}});
    EXPECT_THAT(machine.play(100).front()->totalWin(), testing::AnyOf(7000, 7500, 12000, 12500)) << "a milestone, too";
    EXPECT_EQ(machine.kept(false),
              R"({"MeterCount":0,"MeterGoal":50,"MapIndex":0,"StepCount":0,"AvgBet":0,"SpinCount":0})");
}

// The game in which the film breaks moves and pays nothing.
TEST(Machine156, ShowsOnlyClappersInTheMiddleAfterTheFirstOne) {
    Rules machine(*findTitle("Machine156"));
    machine.part("LuckyBreak").force("always");
    int stacked = 0;
    for (int game = 0; game < 100; game++) {
        const Rules::Game spins = machine.play(100);
        // The base spin, in which the film breaks, and eight more.
        ASSERT_EQ(spins.size(), 9U);
        EXPECT_EQ(spins.front()->totalWin(), 0);
        EXPECT_TRUE(spins.front()->Reels[0].IsHeld);
        bool isStacked = false;
        for (const auto& spin : spins.subspan(1)) {
            const bool isClapper = spin->Reels[1].symbols()[0]->Name.starts_with("WILD");
            // Once a clapper has been on top of the middle reel, it may not be missing in the next
            // spin. As each spin is compared with the one before, this holds to the end of the
            // game.
            EXPECT_TRUE(isClapper || !isStacked);
            stacked += isStacked;
            isStacked = isClapper;
        }
    }
    // At least one spin must have followed a clapper, or the rule above was never put to the test.
    EXPECT_GT(stacked, 0);
}

// A spin with a ruby that wins one with a diamond keeps paying 5 times.
TEST(Machine161, MultipliesWinsInARow) {
    Rules machine(*findTitle("Machine161"));
    const auto won = [&](const std::vector<int>& stops) {
        machine.force({stops});
        return machine.play(100).front()->totalFactor();
    };
    const std::vector<int> sevens{8, 8, 8}, nothing{8, 16, 0};
    const double first = won(sevens);
    EXPECT_GT(first, 0);
    // Each win in a row raises the multiplier by one step, and at 25 it stays. The first win, at
    // 1, has been played above.
    for (double times : {2, 5, 10, 25, 25}) EXPECT_EQ(won(sevens), first * times);
    EXPECT_EQ(won(nothing), 0);
    // The loss has put the multiplier back to 1. This win moves it on again, so the progress kept
    // next stands at 2.
    EXPECT_EQ(won(sevens), first);
    const std::string kept = machine.kept(true);
    // Each restore replaces the progress, so the win of the round before has no effect. An index
    // beyond the last step is taken as the last, 25.
    for (const auto& [progress, times] : {std::pair(std::string(), 1), {kept, 2}, {R"({"MultiplierIndex":99})", 25}}) {
        machine.restore(progress, true);
        EXPECT_EQ(won(sevens), first * times) << progress;
    }
}

TEST(Machine181, WinsOneBonusSpinAfterAnother) {
    Rules machine(*findTitle("Machine181"));
    const std::vector<int> threeKeys{5, 1, 2}, fourKeys{7, 1, 2}, noKeys{0, 13, 5}, twoOnTheFirst{7, 9, 2};
    // The first stops belong to the base spin and each later one to a bonus spin, so a case has
    // one more set of stops than names played.
    struct {
        std::string_view chest, next;
        std::vector<std::vector<int>> stops;
        std::vector<std::string_view> played;
    } const cases[] = {
        {"DIAMOND", "BOTH", {threeKeys, noKeys}, {"DIAMOND"}},
        {"DIAMOND", "BOTH", {threeKeys, twoOnTheFirst, noKeys}, {"DIAMOND", "DIAMOND"}},
        {"RUBY", "BOTH", {threeKeys, threeKeys, noKeys}, {"RUBY", "BOTH"}},
        {"RUBY", "RUBY", {threeKeys, threeKeys, fourKeys, noKeys}, {"RUBY", "RUBY", "BOTH"}},
        {"RUBY", "RUBY", {fourKeys, noKeys}, {"BOTH"}},
    };
    for (const auto& [chest, next, stops, played] : cases) {
        machine.part("Chests").force("1: " + std::string(chest));
        // What follows depends on the spin that wins it: after DIAMOND the next is drawn by
        // NextSpin, after RUBY by NextFiveTimes. Four keys give BOTH whatever is forced here.
        machine.part("NextSpin").force("DIAMOND");
        machine.part("NextFiveTimes").force(next);
        machine.force(stops);
        std::vector<std::string_view> names;
        for (const auto& spin : machine.play(100)) {
            // The last mode is the innermost one, and its Part is an index into parts().
            if (!spin->isBaseGame()) names.push_back(machine.parts()[spin->Modes.back().Part]->Name);
        }
        EXPECT_EQ(names, played);
    }
}

// More lines offer more, and the player gets what they choose.
TEST(Machine209, GivesWhatIsChosenForCoversOnSoManyLines) {
    Rules machine(*findTitle("Machine209"));
    machine.part("DrawnSymbols").force("BONUS");
    const std::vector<int> oneLine{7, 5, 5}, fiveLines{11, 11, 11};
    struct {
        std::vector<int> stops;
        int choice;
        std::size_t freeSpins;
    } const cases[] = {{oneLine, 0, 5}, {oneLine, 1, 10}, {oneLine, 2, 0}, {fiveLines, 0, 25}, {fiveLines, 1, 35}};
    for (const auto& [stops, choice, freeSpins] : cases) {
        machine.force({stops});
        machine.play(100);
        ASSERT_TRUE(machine.openQuestion());
        EXPECT_EQ(machine.answer(choice).size(), 1 + freeSpins) << choice;
        // Compares two truths: the base spin has at least 15 bets if the third choice was made,
        // and less than that if not.
        EXPECT_EQ(machine.game().front()->totalFactor() >= 15, choice == 2);
    }
}

TEST(Machine213, KeepsGlobesThatItSnowsIn) {
    Rules machine(*findTitle("Machine213"));
    machine.part("ShakenGlobes").force("all");
    machine.force("A LINE OF GLOBES");
    const Rules::Game spins = machine.play(100);
    ASSERT_GE(spins.size(), 3U);
    for (const auto& spin : spins.subspan(1)) EXPECT_GE(spin->totalFactor(), 40) << "their line is all wild";
    // Other globes than the line above: this time the base spin alone pays 1000 and the game ends
    // with it.
    machine.force("GLOBES");
    EXPECT_EQ(winsOf(machine.play(100)), std::vector<double>{1000}) << "and no free spins";
}

// Some lost games later the hourglass wins, also for those who have left meanwhile.
TEST(Machine218, KeepsWhatTheHourglassHolds) {
    // Two machines stand for the same player before and after leaving. They share nothing but the
    // text that is handed over.
    Rules before(*findTitle("Machine218"), 1000), after(*findTitle("Machine218"), 1000);
    before.part("Hourglass").force("2");
    before.force("HELD AT 1000+");
    EXPECT_EQ(before.play(1000)[0]->totalWin(), 0);
    after.restore(before.kept(true), true);
    // The bet is locked from the moment of restoring, before any game is played, so that the held
    // win can't be moved to another bet.
    EXPECT_TRUE(after.isBetLocked());
    EXPECT_EQ(after.play(1000)[0]->totalWin(), 0);
    // The hourglass was set to 2, so the first game after the return still loses and the second
    // one pays and unlocks the bet.
    EXPECT_GE(after.play(1000)[0]->totalWin(), 2 * 2000);
    EXPECT_FALSE(after.isBetLocked());
}

// The second firework counts, not both.
TEST(Machine214, PaysTheLastFirework) {
    Rules machine(*findTitle("Machine214"));
    // The multiplier works on the 20 bets won besides, which gives 1000, while the other prize is
    // added to them, which gives 270.
    for (const auto& [choice, bets] : {std::pair("TWO MULT 50", 20 * 50), {"TWO XBET 250", 20 + 250}}) {
        machine.part("Fireworks").force(choice);
        machine.force("FIREWORK");
        EXPECT_EQ(machine.play(100)[0]->totalFactor(), bets) << choice;
    }
}

}  // namespace
}  // namespace pyxa
