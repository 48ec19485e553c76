/*
 * Forces reel stops on three machines that pay by ways, and checks the win as a factor, the free
 * spin counters and the context. Each test keeps a single controller, which carries its free spins
 * from one spin to the next. The order and number of spins therefore matter: one more or one less
 * shifts the counts expected after it. The tests of free spins end with one spin too many, which
 * must be back in the base game's context.
 */
#include <gtest/gtest.h>

#include "slots/machines/Machine063/Machine063EvaluationController.h"
#include "slots/machines/Machine077/Machine077EvaluationController.h"
#include "slots/machines/Machine101/Machine101EvaluationController.h"
#include "slots/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slots {
namespace {

TEST(Machine063, PaysEveryWayAndPlaysEightFreeSpinsAndMore) {
    Machine063::Machine063EvaluationController machine;
    EXPECT_DOUBLE_EQ(spin(machine, {40, 3, 3, 3, 44})->TotalFactor, 1 + 32 + 0.4 + 1.5);  // with a wild on three reels
    EXPECT_DOUBLE_EQ(spin(machine, {18, 17, 15, 46, 9})->TotalFactor, 256 * 4);
    // Differs from the trigger below only on the third reel, 0 instead of 12, so this pair shows
    // that the fourth reel's anticipation depends on the third.
    EXPECT_FALSE(spin(machine, {0, 12, 0, 12, 0})->ReelsData()[3]->Anticipation);

    const std::vector<int> trigger = {0, 12, 12, 12, 0}, eagles = {17, 7, 14, 45, 8};
    const auto start = spin(machine, trigger);
    EXPECT_TRUE(start->IsFreeSpinsTriggered);
    EXPECT_TRUE(start->ReelsData()[3]->Anticipation);
    EXPECT_DOUBLE_EQ(start->TotalFactor, 1 + 0.2);
    // Uses up seven of the eight free spins. The trigger that follows is the eighth, so it leaves
    // 1 - 1 + 8 = 8.
    for (int left = 7; left > 0; left--) EXPECT_DOUBLE_EQ(spin(machine, eagles)->TotalFactor, 162 * 4);
    EXPECT_EQ(spin(machine, trigger)->FreeSpinsLeft, 8);
    for (int left = 7; left >= 0; left--) EXPECT_EQ(spin(machine, eagles)->HasNext, left > 0);
    EXPECT_EQ(spin(machine, eagles)->ContextId, Machine063::Machine063MathConfig::BASE_GAME_CONTEXT_ID);
}

TEST(Machine077, MultipliesAllWaysOfFreeSpinsByTheWildsInSight) {
    Machine077::Machine077EvaluationController machine;
    const std::vector<int> twoScatters = {4, 12, 0}, wilds = {48, 52, 56};
    // In the base game two scatters start nothing; further down, within free spins, the same stops
    // add 3.
    EXPECT_FALSE(spin(machine, twoScatters)->HasNext);
    machine.setGaffingStops("FREE SPINS");
    const auto trigger = machine.doEvaluation(100);
    EXPECT_EQ(trigger->TotalFactor, 2);
    EXPECT_EQ(trigger->FreeSpinsLeft, 8);
    double plain = 0;
    for (const auto& [wild, multiplier] : {std::pair{"WILD2X", 4}, {"WILD3X", 9}}) {
        machine.activateCheat(wild);
        const auto data = spin(machine, wilds);
        EXPECT_EQ(data->WinMultiplier, multiplier);
        // The first wild gives the win without its multiplier, and the second must lead to the
        // same one. The check against 0 matters, as 0 would fit both multipliers.
        if (plain == 0) plain = data->TotalFactor / multiplier;
        EXPECT_GT(plain, 0);
        EXPECT_DOUBLE_EQ(data->TotalFactor, plain * multiplier);
    }
    const auto three = spin(machine, {4, 12, 51});
    EXPECT_EQ(three->FreeSpinsRetriggered, 8);
    EXPECT_EQ(three->getCombo("SCATTER x3")->Factor, 2);
    EXPECT_EQ(spin(machine, twoScatters)->FreeSpinsRetriggered, 3);
    // The two wild spins leave 8 - 2 = 6, the three scatters 6 - 1 + 8 = 13 and the two scatters
    // 13 - 1 + 3 = 15, so fifteen spins count from 14 down to 0.
    for (int left = 14; left >= 0; left--) EXPECT_EQ(spin(machine, {0, 0, 0})->FreeSpinsLeft, left);
    EXPECT_EQ(spin(machine, {0, 0, 0})->ContextId, Machine077::Machine077MathConfig::BASE_GAME_CONTEXT_ID);
}

// A wild multiplies each way through it, and only those.
TEST(Machine101, MultipliesWaysByTheirWild) {
    Machine101::Machine101EvaluationController machine;
    const std::vector<int> strawberries = {6, 3, 11};  // D B D, F W F, E B E
    for (const auto& [wild, factor] : {std::pair{"W", 2}, {"W5", 10}, {"W50", 100}}) {
        machine.activateCheat(wild);
        // The stops stay the same, so the wild alone makes the difference to the first case's 2:
        // 10 / 2 = 5 and 100 / 2 = 50.
        EXPECT_EQ(spin(machine, strawberries)->TotalFactor, factor) << wild;
    }
    EXPECT_EQ(spin(machine, {6, 6, 11})->TotalFactor, 0);
}

TEST(Machine101, PlaysEightFreeSpinsAndMoreWithoutSingleWilds) {
    Machine101::Machine101EvaluationController machine;
    const std::vector<int> trigger = {34, 23, 28}, nothing = {0, 0, 0};
    const auto start = spin(machine, trigger);
    EXPECT_TRUE(start->IsFreeSpinsTriggered);
    EXPECT_EQ(start->TotalFactor, 0);
    for (int left = 7; left > 0; left--) EXPECT_EQ(spin(machine, nothing)->FreeSpinsLeft, left);
    const auto again = spin(machine, trigger);
    EXPECT_EQ(again->FreeSpinsRetriggered, 8);
    for (int left = 7; left >= 0; left--) {
        const auto data = spin(machine, nothing);
        EXPECT_EQ(data->HasNext, left > 0);
        // Looks at the whole strip of the middle reel and not just at the symbols in sight, so the
        // result doesn't hang on where the reel stops.
        EXPECT_EQ(std::ranges::count(data->ReelsData()[1]->Strip(), machine.MathConfig.W), 0);
    }
    EXPECT_EQ(spin(machine, nothing)->ContextId, Machine101::Machine101MathConfig::BASE_GAME_CONTEXT_ID);
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
