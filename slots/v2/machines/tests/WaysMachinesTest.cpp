/*
 * Spins Machine101 at forced stops and checks its wilds and its free spins. A cheat chooses the
 * wild, while the free spins rest on one controller that carries its state along, so each spin
 * there depends on those before it.
 */
#include <gtest/gtest.h>

#include "slots/v2/machines/Machine101/Machine101EvaluationController.h"
#include "slots/v2/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slot::v2::Slots {
namespace {

// A wild multiplies each way through it, and only those.
TEST(Machine101, MultipliesWaysByTheirWild) {
    Machine101::Machine101EvaluationController machine;
    const std::vector<int> strawberries = {6, 3, 11};  // D B D, F W F, E B E
    // The stops stay the same, so only the wild makes the difference: W5 pays 10 / 2 = 5 times
    // what W pays, and W50 pays 50 times.
    for (const auto& [wild, factor] : {std::pair{"W", 2}, {"W5", 10}, {"W50", 100}}) {
        machine.activateCheat(wild);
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
    // Seven of the eight are played, so this trigger lands on the last one; the eight new spins
    // then count from 7 down to 0.
    const auto again = spin(machine, trigger);
    EXPECT_EQ(again->FreeSpinsRetriggered, 8);
    for (int left = 7; left >= 0; left--) {
        const auto data = spin(machine, nothing);
        EXPECT_EQ(data->HasNext, left > 0);
        EXPECT_EQ(std::ranges::count(data->ReelsData()[1]->Strip(), machine.MathConfig.W), 0);
    }
    EXPECT_EQ(spin(machine, nothing)->ContextId, Machine101::Machine101MathConfig::BASE_GAME_CONTEXT_ID);
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slot::v2::Slots
