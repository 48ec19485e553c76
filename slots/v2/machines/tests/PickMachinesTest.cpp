/*
 * Plays forced games on machines with a pick bonus and checks that the bonus pays exactly what was
 * hidden on its boards. Each machine is found by its title, told by cheats what every pick holds,
 * and then spun at stops that trigger the bonus and at stops that don't. The cheats stay in the
 * machine from one game to the next, so the order of the steps matters.
 */
#include <gtest/gtest.h>

#include <numeric>
#include <set>

#include "slots/v2/engine/evaluation/PickBonus.h"
#include "slots/v2/machines/Titles.h"
#include "slots/v2/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slot::v2::Slots {
namespace {

// The cast is unchecked, so only machines whose spins return PickBonusEvaluationData may be given.
auto play(EvaluationControllerV2& machine, const std::vector<int>& stops) {
    return std::static_pointer_cast<PickBonusEvaluationData>(spin(machine, stops));
}

TEST(PickMachines, PayWhatIsHiddenOnTheirBoards) {
    const struct {
        std::string_view title;
        std::vector<int> trigger;
        std::vector<int> noTrigger;
        std::vector<std::string_view> picks;
        std::vector<int> indexes;
        int factor;
    } cases[] = {
        {"Machine174", {10, 10, 10}, {10, 12, 10}, {"1: 25", "2: 2", "3: 25"}, {0, 8, 0}, 52},
        {"Machine002", {11, 15, 5, 18, 10}, {11, 15, 7, 18, 10}, {"1: 50", "2: 50", "3: 8"}, {0, 0, 4}, 108},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.title);
        const auto machine = findTitle(test.title)->createEvaluation();
        for (std::string_view pick : test.picks) machine->activateCheat(pick);
        for (int game = 0; game < 2; game++) {  // fixed for all games to come
            const auto data = play(*machine, test.trigger);
            EXPECT_TRUE(data->IsBonusTriggered);
            EXPECT_EQ(data->BonusIndexes, test.indexes);
            // The factors of the picks add up, 25 + 2 + 25 = 52, and the win is a hundred times
            // that, 5200.
            EXPECT_EQ(data->BonusTotalWin, test.factor * 100);
            EXPECT_EQ(std::accumulate(data->BonusWins.begin(), data->BonusWins.end(), std::int64_t{0}),
                      data->BonusTotalWin);
            EXPECT_DOUBLE_EQ(data->TotalFactor, data->getReelsCombosTotalFactor() + test.factor);
            const auto other = play(*machine, test.noTrigger);
            EXPECT_FALSE(other->IsBonusTriggered);
            EXPECT_TRUE(other->BonusIndexes.empty());
            EXPECT_EQ(other->BonusTotalWin, 0);
        }
        machine->activateCheat("1: rnd");
        std::set<int> drawn;
        for (int game = 0; game < 100; game++) drawn.insert(play(*machine, test.trigger)->BonusIndexes[0]);
        // Two different indexes among the hundred are enough, as a pick that is still fixed would
        // give one.
        EXPECT_GT(drawn.size(), 1U);
        EXPECT_THROW(machine->activateCheat("1: 7"), std::invalid_argument);
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slot::v2::Slots
