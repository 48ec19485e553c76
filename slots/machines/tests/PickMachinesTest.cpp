/*
 * Fixes what is picked on the boards of several machines and checks that the bonus pays just that,
 * beside the lines, in base and free games. Cheats stay in force on a machine until they are
 * changed, while free games run on from spin to spin. So the tests create a machine for each case
 * and count its spins closely.
 */
#include <gtest/gtest.h>

#include <numeric>
#include <set>

#include "slots/engine/evaluation/PickBonus.h"
#include "slots/machines/Titles.h"
#include "slots/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slots {
namespace {

// The cast is not checked at run time, so this is only for machines whose spins produce pick bonus
// data.
auto play(EvaluationController& machine, const std::vector<int>& stops) {
    return std::static_pointer_cast<PickBonusEvaluationData>(spin(machine, stops));
}

TEST(PickMachines, PayWhatIsHiddenOnTheirBoards) {
    const struct {
        std::string_view title;
        std::vector<int> trigger;
        std::vector<int> noTrigger;
        std::vector<std::string_view> picks;
        std::vector<int> indexes;
        // The sum of the picks in bets, such as 25 + 2 + 25 = 52.
        int factor;
    } cases[] = {
        {"Machine174", {10, 10, 10}, {10, 12, 10}, {"1: 25", "2: 2", "3: 25"}, {0, 8, 0}, 52},
        {"Machine061", {2, 2, 2, 2, 2}, {2, 2, 2, 2, 8}, {"1: 25", "2: 2", "3: 25"}, {0, 6, 0}, 52},
        {"Machine098", {2, 2, 2, 2, 2}, {2, 2, 2, 2, 8}, {"1: 10"}, {2}, 10},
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
            EXPECT_EQ(data->BonusTotalWin, test.factor * 100);
            // The start value is 64 bits wide, and so is the sum.
            EXPECT_EQ(std::accumulate(data->BonusWins.begin(), data->BonusWins.end(), std::int64_t{0}),
                      data->BonusTotalWin);
            EXPECT_DOUBLE_EQ(data->TotalFactor, data->getReelsCombosTotalFactor() + test.factor);
            // A miss right after a bonus shows that nothing of it is left in the next spin's data.
            const auto other = play(*machine, test.noTrigger);
            EXPECT_FALSE(other->IsBonusTriggered);
            EXPECT_TRUE(other->BonusIndexes.empty());
            EXPECT_EQ(other->BonusTotalWin, 0);
        }
        // This frees the first pick again, so 100 games must open more than one field. The other
        // picks stay fixed.
        machine->activateCheat("1: rnd");
        std::set<int> drawn;
        for (int game = 0; game < 100; game++) drawn.insert(play(*machine, test.trigger)->BonusIndexes[0]);
        EXPECT_GT(drawn.size(), 1U);
        // A value that the board does not hold is refused with an exception.
        EXPECT_THROW(machine->activateCheat("1: 7"), std::invalid_argument);
    }
}

// The boards of free games pay as ever, also where their lines pay double.
TEST(PickMachines, OpenTheirBoardsInFreeGames) {
    const struct {
        std::string_view title;
        std::vector<int> scatters;  // on all reels
        std::vector<int> twoScatters;
        std::string_view pick;
    } cases[] = {
        {"Machine061", {12, 9, 5, 21, 30}, {12, 9, 9, 21, 30}, "1: 25"},
        {"Machine098", {11, 15, 5, 18, 10}, {11, 15, 8, 18, 10}, "1: 25"},
    };
    const std::vector<int> wilds = {2, 2, 2, 2, 2};
    for (const auto& test : cases) {
        SCOPED_TRACE(test.title);
        const auto machine = findTitle(test.title)->createEvaluation();
        machine->activateCheat(test.pick);
        const auto two = play(*machine, test.twoScatters);
        // Two scatters hold back the third reel, but begin no free games without a third one.
        EXPECT_TRUE(two->ReelsData()[2]->Anticipation);
        EXPECT_FALSE(two->HasNext);
        // Measured before the free games begin, to compare the same stops in and after them.
        const double baseFactor = play(*machine, wilds)->getReelsCombosTotalFactor();
        EXPECT_EQ(play(*machine, test.scatters)->FreeSpinsLeft, 10);
        const auto free = play(*machine, wilds);
        // This spin is the first of the ten.
        EXPECT_EQ(free->FreeSpinsLeft, 9);
        EXPECT_TRUE(free->IsBonusTriggered);
        // The first pick is fixed at 25, and more picks can only add to it.
        EXPECT_GE(free->BonusFactor, 25);
        EXPECT_DOUBLE_EQ(free->TotalFactor, free->getReelsCombosTotalFactor() + free->BonusFactor);
        // Double pay is checked only where free games stay in context 0. In another context the
        // same stops need not show the same symbols.
        if (free->ContextId == 0) EXPECT_DOUBLE_EQ(free->getReelsCombosTotalFactor(), 2 * baseFactor);
        for (int left = 8; left >= 0; left--) EXPECT_EQ(play(*machine, {8, 8, 8, 8, 8})->HasNext, left > 0);
        // Once the free games are over, the lines pay their single factor again.
        EXPECT_EQ(play(*machine, wilds)->getReelsCombosTotalFactor(), baseFactor);
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
