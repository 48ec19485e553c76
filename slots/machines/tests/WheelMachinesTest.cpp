/*
 * Forces reel stops on six machines with a bonus wheel and checks line wins, wheel wins and free
 * spins. Wins are written as factors, and TotalWin() must be 100 times as much. The wheel is
 * either steered by a cheat or a set stop, or left to chance and compared with the wedge or factor
 * that the result itself reports. Cheats and free spins stay with the controller between spins, so
 * the steps within a test can't be reordered freely.
 */
#include <gtest/gtest.h>

#include "slots/machines/Machine044/Machine044EvaluationController.h"
#include "slots/machines/Machine100/Machine100EvaluationController.h"
#include "slots/machines/Machine114/Machine114EvaluationController.h"
#include "slots/machines/Machine199/Machine199EvaluationController.h"
#include "slots/machines/Machine228/Machine228EvaluationController.h"
#include "slots/machines/Machine230/Machine230EvaluationController.h"
#include "slots/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slots {
namespace {

TEST(Machine044, AddsUpItsWildsAndTurnsTheWheelOnThePlayersTwelfthSpin) {
    struct Case {
        std::vector<int> stops;
        double factor;
        // Expected of the third reel; rows that leave it out also check that there is none.
        bool anticipates = false;
    };
    const Case cases[] = {
        {{2, 0, 3}, 15 * 28, true},                      // wilds alone are the best sevens
        {{2, 0, 5}, 0, true},                            // with a blank
        {{8, 0, 8}, 15 * 20},       {{8, 4, 1}, 3 * 2},  // a seven that is also a bar, beside another seven
        {{6, 10, 18}, 1 * 2},                            // and beside a bar
    };
    Machine044::Machine044EvaluationController machine;
    machine.activateCheat("200");
    for (const Case& each : cases) {
        SCOPED_TRACE(testing::PrintToString(each.stops));
        const auto data = spin(machine, each.stops);
        EXPECT_EQ(data->TotalWin(), 100 * each.factor);
        EXPECT_EQ(data->ReelsData()[2]->Anticipation, each.anticipates);
    }
    EXPECT_EQ(spin(machine, {2, 2, 2})->TotalWin(), 100 * 200);

    machine.SpinCount = 11;  // as the player has left it
    // Takes the count from 11 to 12, which is enough to turn the wheel without any stops being
    // asked for. The total is the 200 that the cheat has fixed.
    EXPECT_EQ(machine.doEvaluation(100)->TotalWin(), 100 * 200);
    int wheels = 0;
    // A wheel on each twelfth spin alone would make about 8 in 100. The limit of 30 leaves room
    // for those that the reels bring, but catches a wheel that keeps turning after the twelfth
    // spin.
    for (int i = 0; i < 100; i++) wheels += machine.doEvaluation(100)->WheelIsTriggered;
    EXPECT_LT(wheels, 30);
}

TEST(Machine199, PaysItsLineItsCherriesAndTheWheel) {
    struct Case {
        std::vector<int> stops;
        double factor;
        bool turnsWheel = false;
    };
    const Case cases[] = {
        {{1, 1, 1}, 1000},                         // jackpots
        {{1, 1, 15}, 0},                           // which nothing stands in for
        {{9, 7, 15}, 100},                         // sevens
        {{3, 7, 15}, 15},                          // with one that is also a bar
        {{3, 5, 3}, 2},                            // which is a bar among others here
        {{4, 16, 14}, 250},                        // cherries above and below the line
        {{5, 17, 9}, 25, true}, {{5, 16, 8}, 25},  // the wheel is below the line
        {{3, 3, 9}, 0, true},
    };
    Machine199::Machine199EvaluationController machine;
    for (const Case& each : cases) {
        SCOPED_TRACE(testing::PrintToString(each.stops));
        const auto data = spin(machine, each.stops);
        EXPECT_EQ(data->WheelIsTriggered, each.turnsWheel);
        const auto wedge = static_cast<std::size_t>(data->WheelIndex);
        // The wedge is looked up only where the wheel should turn, as the index has no meaning
        // otherwise. No cheat is needed: {5, 17, 9} must pay 100 * (25 + the value of whichever
        // wedge came up).
        const double prize = each.turnsWheel ? machine.MathConfig.WHEEL.Values[wedge] : 0;
        EXPECT_EQ(data->WheelTotalWin, 100 * prize);
        EXPECT_EQ(data->TotalWin(), 100 * (each.factor + prize));
        EXPECT_FALSE(data->HasNext);
    }
}

TEST(Machine228, PaysTheWheelAtWhichItsChainEnds) {
    struct Case {
        std::vector<int> stops;
        std::string_view prize;
        double factor;
        // One index for each wheel turned, in order, and none if the reels don't bring the wheel.
        // Wedge 4 leads on to the next wheel: {4, 4, 1} passes two wheels and is paid by the
        // third.
        std::vector<int> wedges = {};
    };
    const Case cases[] = {
        {{5, 11, 5}, "10", 30},  // red hearts with a wild
        {{5, 11, 3}, "10", 3},   // a red and a green one
        {{5, 11, 9}, "10", 0},   // a heart and a bar
        {{5, 19, 5}, "10", 10, {3}},
        {{5, 18, 5}, "20", 20, {4, 3}},  // the WHEEL is below the middle
        {{5, 20, 5}, "75", 75, {4, 4, 1}},
    };
    Machine228::Machine228EvaluationController machine;
    for (const Case& each : cases) {
        SCOPED_TRACE(testing::PrintToString(each.stops));
        // Set for the rows without a wheel too, where it must not change what the line pays.
        machine.activateCheat(each.prize);
        const auto data = spin(machine, each.stops);
        EXPECT_EQ(data->WheelIndexes, each.wedges);
        EXPECT_EQ(data->TotalWin(), 100 * each.factor);
    }

    machine.activateCheat("rnd");
    std::set<std::size_t> lengths;
    for (int i = 0; i < 200; i++) {
        const auto data = spin(machine, {5, 19, 5});
        EXPECT_GT(data->TotalWin(), 0);
        lengths.insert(data->WheelIndexes.size());
    }
    // Chains of one, two and three wheels must all have come up, and no other length. This relies
    // on 200 turns being enough to reach the third wheel by chance.
    EXPECT_EQ(lengths, (std::set<std::size_t>{1, 2, 3}));
}

TEST(Machine230, TurnsTheWheelThatTestersHaveStepped) {
    Machine230::Machine230EvaluationController machine;
    // Has to outlast the next spin, which doesn't turn the wheel, and take effect on the one after
    // it.
    machine.setGaffingStopBonus(2);
    const auto besideLine = spin(machine, {9, 5, 14});
    EXPECT_FALSE(besideLine->WheelIsTriggered);
    EXPECT_EQ(besideLine->TotalWin(), 0);

    const auto sevens = spin(machine, {9, 5, 15});  // with the wild that triples
    EXPECT_EQ(sevens->WheelIndex, 2);
    // The wild triples the line's 25 but not the wheel's 500: 75 + 500 = 575.
    EXPECT_EQ(sevens->TotalWin(), 100 * (3 * 25 + 500));

    std::set<int> prizes;
    for (int i = 0; i < 200; i++) {
        const auto nothing = spin(machine, {11, 7, 15});  // a bar and a seven
        EXPECT_EQ(nothing->TotalWin(), 100 * nothing->WheelFactor);
        prizes.insert(nothing->WheelFactor);
    }
    // With the wedge still fixed at 2 there would be a single prize, so this also shows that the
    // set stop doesn't hold for good.
    EXPECT_GT(prizes.size(), 3U);
}

TEST(Machine100, WinsFreeSpinsOnTheWheelAndPaysThemByTheirColour) {
    const std::vector<int> spins = {12, 13, 13}, sevens = {9, 5, 3};  // three SPINs on one line, two on two others
    Machine100::Machine100EvaluationController machine;
    machine.activateCheat("CREDIT_25");
    const auto paid = spin(machine, spins);
    EXPECT_EQ(paid->TotalWin(), 100 * 25);
    EXPECT_TRUE(paid->ReelsData()[2]->Anticipation);
    EXPECT_FALSE(paid->HasNext);

    machine.activateCheat("FREE_8");
    machine.activateCheat("BLUE");
    EXPECT_EQ(spin(machine, sevens)->TotalWin(), 100 * 15);
    EXPECT_EQ(spin(machine, spins)->FreeSpinsLeft, 8);
    const auto retrigger = spin(machine, spins);
    // The line with three SPINs brings 8 and the two lines with two bring 2 each, 12 in all. The
    // spin itself uses one of the 8 that were left, hence 7 + 12 = 19 and the nineteen spins
    // below.
    EXPECT_EQ(retrigger->FreeSpinsRetriggered, 8 + 2 + 2);
    EXPECT_EQ(retrigger->FreeSpinsLeft, 7 + 12);
    for (int left = 18; left >= 0; left--) {
        const auto data = spin(machine, sevens);
        EXPECT_EQ(data->TotalWin(), 100 * 15 * 3);  // any wild triples
        EXPECT_EQ(data->FreeSpinsLeft, left);
        EXPECT_EQ(data->HasNext, left > 0);
    }

    machine.activateCheat("GOLD_10");
    spin(machine, spins);
    // Changed only after the free spins have been won: the ten that are running keep their colour
    // and pay 50 * 3 = 150 for the sevens, where blue ones paid 15 * 3 = 45.
    machine.activateCheat("RANDOM");
    for (int i = 0; i < 10; i++) EXPECT_EQ(spin(machine, sevens)->TotalWin(), 100 * 50 * 3);
    EXPECT_EQ(spin(machine, {0, 0, 0})->GameState, GameEvaluationState::BASE_GAME);
}

TEST(Machine114, TurnsTheWheelInFreeSpinsWithoutProlongingThem) {
    const std::vector<int> threeFree = {3, 3, 3}, wheel = {4, 10, 21};
    Machine114::Machine114EvaluationController machine;
    // Spins the wheel once and expects this many free spins to be left. The prize is up to chance,
    // so the win is compared with the factor that the result reports. A 0 stands for the last free
    // spin as well as for the base game.
    const auto expectWheel = [&](int freeSpinsLeft) {
        const auto data = spin(machine, wheel);
        EXPECT_TRUE(data->WheelIsTriggered);
        EXPECT_GE(data->WheelFactor, 2);
        EXPECT_EQ(data->TotalWin(), 100 * data->WheelFactor);
        EXPECT_EQ(data->FreeSpinsLeft, freeSpinsLeft);
        EXPECT_EQ(data->HasNext, freeSpinsLeft > 0);
    };
    expectWheel(0);
    const auto trigger = spin(machine, threeFree);
    EXPECT_EQ(trigger->FreeSpinsLeft, 10);
    EXPECT_FALSE(trigger->WheelIsTriggered);
    for (int left = 9; left > 0; left--) expectWheel(left);
    // Nine of the ten are gone, so this is the tenth: 1 - 1 + 10 = 10, and ten more wheels follow.
    EXPECT_EQ(spin(machine, threeFree)->FreeSpinsLeft, 10);  // won by the last one
    for (int left = 9; left >= 0; left--) expectWheel(left);
    expectWheel(0);
    EXPECT_EQ(spin(machine, {5, 5, 5})->ContextId, Machine114::Machine114MathConfig::BASE_GAME_CONTEXT_ID);
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
