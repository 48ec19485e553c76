/*
 * Plays free spins in which gold symbols upgrade the reels for the spins that follow, and checks
 * that the upgrades add up but do not outlast their game. The fixture gives each test its own
 * controller, and startEvaluation begins each game on it.
 */
#include <gtest/gtest.h>

#include "slots/machines/Machine110/Machine110EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine110 {
namespace {

struct Machine110Test : testing::Test {
    Machine110EvaluationController machine;

    auto spin(std::vector<int> stops) {
        machine.setGaffingStops({std::move(stops)});
        return machine.doEvaluation(100);
    }
};

TEST_F(Machine110Test, KeepsUpgradesUntilTheFreeSpinsEnd) {
    const std::vector<int> trigger{4, 12, 47}, twoGold{43, 59, 29}, nothing{41, 20, 72};
    // The second game must win the same 0.4 and 0.8 as the first, which it would not if upgrades
    // were left over.
    for (int game = 0; game < 2; game++) {
        machine.startEvaluation();
        EXPECT_EQ(spin(trigger)->FreeSpinsLeft, 8);
        auto data = spin(twoGold);
        EXPECT_EQ(data->GoldCount, 2);
        EXPECT_DOUBLE_EQ(data->TotalFactor, 0.4);
        data = spin(twoGold);  // the gold has turned into P1, and so has a P2 on the second reel
        EXPECT_EQ(data->GoldCount, 0);
        EXPECT_DOUBLE_EQ(data->TotalFactor, 0.8);
        // Two of the eight free spins are used, so six remain, counted from 5 down to 0.
        for (int left = 5; left >= 0; left--) {
            data = spin(nothing);
            EXPECT_EQ(data->FreeSpinsLeft, left);
            EXPECT_EQ(data->HasNext, left > 0);
        }
    }
}

TEST_F(Machine110Test, TurnsAllPicturesIntoTheBestOne) {
    // The cheats are given before the game starts, and with them one spin collects nine gold
    // symbols.
    for (int i = 0; i < 2; i++) machine.activateCheat("gold +");
    machine.startEvaluation();
    spin({4, 12, 47});
    EXPECT_EQ(spin({5, 35, 41})->GoldCount, 9);
    // Upgrades show from the next spin on, so the strips are counted here and not on the spin with
    // the gold.
    const auto data = spin({0, 0, 0});
    std::vector<std::ptrdiff_t> best;
    for (const auto& reel : data->ReelsData()) best.push_back(std::ranges::count(reel->Strip(), machine.MathConfig.P1));
    EXPECT_EQ(best, (std::vector<std::ptrdiff_t>{33, 24, 56}));
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots::Machine110
