/*
 * Plays a chain of spins on one machine to see wild reels held, released and anticipated, then a
 * window that is wild all over. Each row of the table builds on the reels that the row before has
 * left held, so their order matters.
 */
#include <gtest/gtest.h>

#include "slots/machines/Machine143/Machine143EvaluationController.h"
#include "slots/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slots::Machine143 {
namespace {

TEST(Machine143, HoldsWildReelsAsLongAsOneIsAdded) {
    const struct {
        std::vector<int> stops;  // 18 is the wild; a held reel stays there
        std::string held;        // for the next spin
        std::string anticipation;
    } spins[] = {
        {{18, 0, 0}, "x--", "---"}, {{0, 18, 0}, "xx-", "--x"}, {{0, 0, 0}, "---", "--x"}, {{0, 18, 0}, "-x-", "---"},
        {{0, 0, 18}, "-xx", "---"}, {{18, 0, 0}, "---", "x--"}, {{0, 0, 0}, "---", "---"},
    };
    Machine143EvaluationController machine;
    for (const auto& each : spins) {
        const auto data = spin(machine, each.stops);
        std::string held, anticipation;
        for (int reel = 0; reel < 3; reel++) {
            held += machine.isHeld(reel) ? 'x' : '-';
            anticipation += data->ReelsData()[static_cast<std::size_t>(reel)]->Anticipation ? 'x' : '-';
        }
        EXPECT_EQ(held, each.held) << testing::PrintToString(each.stops);
        EXPECT_EQ(anticipation, each.anticipation) << testing::PrintToString(each.stops);
    }
}

TEST(Machine143, PaysAWindowFullOfMoney) {
    Machine143EvaluationController machine;
    const auto data = spin(machine, {18, 18, 18});
    // Both prizes are paid together: 1,000 bets, or 100,000.
    EXPECT_EQ(data->TotalWin(), 100 * (900 + 100));
    EXPECT_TRUE(data->hasRule("MONEY x9"));
    EXPECT_FALSE(machine.isHeld(0));
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots::Machine143
