/*
 * Forces stops on a fresh controller and checks the data that comes back, first for a single
 * paying line and then through a whole run of free games. The controller keeps its free games from
 * one spin to the next, so the second test depends on the order and number of its spins.
 */
#include <gtest/gtest.h>

#include "slots/machines/Machine001/Machine001EvaluationController.h"
#include "slots/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slots::Machine001 {
namespace {

// The middle row shows K T K, with a Z above the T.
TEST(Machine001, ExpandsWildsForThePaysAlone) {
    Machine001EvaluationController machine;
    const auto data = spin(machine, {4, 3, 14, 0, 0});
    const ReelEvaluationData& second = *data->ReelsData()[1];
    EXPECT_EQ(second.VisibleStops()[0]->Name, "Z");
    // Expanding leaves the visible symbols alone: the T stays in the window, though the line below
    // counts it as wild.
    EXPECT_EQ(second.VisibleStops()[1]->Name, "T");
    const Combo* combo = data->getCombo("K_3");
    ASSERT_TRUE(combo);
    EXPECT_EQ(combo->Line->Name, "LINE_01_5x3");
    EXPECT_TRUE(combo->hits({1, 1}));
}

TEST(Machine001, PlaysTenFreeSpinsAndMore) {
    Machine001EvaluationController machine;
    const std::vector<int> scatters = {15, 24, 17, 0, 0};      // on the first three reels
    const std::vector<int> freeScatters = {14, 26, 17, 0, 0};  // the same on the reels of the free games
    const std::vector<int> nothing = {0, 0, 0, 0, 0};
    auto trigger = spin(machine, scatters);
    EXPECT_TRUE(trigger->IsFreeSpinsTriggered);
    EXPECT_TRUE(trigger->ReelsData()[2]->Anticipation);
    EXPECT_EQ(trigger->FreeSpinsLeft, 10);
    EXPECT_EQ(trigger->getCombo("S_3")->Factor, 3);
    // It stops at 1, so that the tenth free game is left for the retrigger: 1 - 1 + 10 gives 10
    // again.
    for (int left = 9; left > 0; left--) {
        const auto data = spin(machine, nothing);
        EXPECT_EQ(data->FreeSpinsLeft, left);
        EXPECT_EQ(data->ContextId, Machine001MathConfig::FG_CONTEXT_ID);
        EXPECT_TRUE(data->HasNext);
    }
    const auto retrigger = spin(machine, freeScatters);
    EXPECT_EQ(retrigger->FreeSpinsLeft, 10);
    EXPECT_EQ(retrigger->FreeSpinsRetriggered, 10);
    EXPECT_EQ(retrigger->getCombo("S_3")->Factor, 6);
    // Ten more games, of which only the last has no next one.
    for (int left = 9; left >= 0; left--) EXPECT_EQ(spin(machine, nothing)->HasNext, left > 0);
    EXPECT_EQ(spin(machine, nothing)->ContextId, Machine001MathConfig::BG_CONTEXT_ID);
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots::Machine001
