/*
 * Compares wins just below and at the bet where the machine changes its pays, then goes through
 * the offers of its tower bonus. In the first test each spin stands alone, while in the second one
 * the data of a single spin is updated with every offer.
 */
#include <gtest/gtest.h>

#include "slots/machines/Machine195/Machine195EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine195 {
namespace {

struct Machine195Test : testing::Test {
    // One credit apart, so that the tests meet the exact limit.
    static constexpr std::int64_t smallBet = 9'999, bigBet = 10'000;
    Machine195EvaluationController machine;

    auto spin(std::int64_t bet, std::vector<int> stops) {
        machine.setGaffingStops({std::move(stops)});
        return machine.doEvaluation(bet);
    }
};

TEST_F(Machine195Test, PaysByTheBetAndDoublesForEachWild) {
    struct Case {
        std::vector<int> stops;
        double small, big;
    };
    // Bets from the limit on pay 0.8 of the smaller ones' factor in all rows. Each wild beside
    // other symbols doubles: two with a seven make 2 * 2 * 50 = 200, and one with barred sevens
    // makes 2 * 15 = 30.
    const Case cases[] = {
        {{1, 1, 13}, 100, 80},          // wilds alone
        {{1, 1, 17}, 4 * 50, 4 * 40},   // with a seven
        {{1, 21, 11}, 2 * 15, 2 * 12},  // with sevens that are bars
        {{5, 9, 11}, 5, 4},             // one of those among sevens
        {{7, 3, 11}, 1, 0.8},           // and among bars
        {{1, 0, 13}, 0, 0},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(testing::PrintToString(each.stops));
        EXPECT_DOUBLE_EQ(spin(smallBet, each.stops)->TotalFactor, each.small);
        EXPECT_DOUBLE_EQ(spin(bigBet, each.stops)->TotalFactor, each.big);
    }
}

TEST_F(Machine195Test, PaysTheOfferThatIsNotTurnedDown) {
    const std::vector<int> bonus = {1, 1, 1};
    // Offers are drawn at random, so many games are played.
    for (int game = 0; game < 100; game++) {
        for (const auto& [bet, offers] : {std::pair(smallBet, 3), std::pair(bigBet, 4)}) {
            const auto data = spin(bet, bonus);
            // The spin makes the first offer itself. For the small bet 2 and then 1 are left, for
            // the big bet 3, 2 and 1.
            for (int left = offers - 1; left > 0; left--) {
                EXPECT_EQ(data->OffersLeft, left);
                EXPECT_EQ(data->TotalWin(), bet * data->TowerTotalFactors);
                // This replaces the offer in the same data, so the win follows the newest offer
                // and not their sum.
                machine.TriggerTower(*data);
            }
            EXPECT_EQ(data->OffersLeft, 0);
            EXPECT_EQ(data->TotalWin(), bet * data->TowerTotalFactors);
            EXPECT_GE(data->TowerTotalFactors, 5);  // the last one always pays
        }
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots::Machine195
