/*
 * Plays several machines and compares wins and state with figures worked out by hand. doEvaluation
 * draws the stops, spin forces them, and activateCheat settles what would otherwise still be left
 * to chance.
 */
#include <gtest/gtest.h>

#include "slots/machines/Machine137/Machine137EvaluationController.h"
#include "slots/machines/Machine146/Machine146EvaluationController.h"
#include "slots/machines/Machine161/Machine161EvaluationController.h"
#include "slots/machines/Titles.h"
#include "slots/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slots {
namespace {

TEST(ClassicMachines, ShowNearMissesThatWinNothing) {
    for (std::string_view title : {"Machine111", "Machine145", "Machine171", "Machine229", "Machine230"}) {
        const auto machine = findTitle(title)->createEvaluation();
        for (int i = 0; i < 20'000; i++) {
            const auto data = machine->doEvaluation(1);
            if (data->TotalFactor > 0) continue;
            std::vector<int> shown;
            // The stops that a losing spin shows are forced in turn and must lose as well, or
            // players would see a win that is not paid.
            for (const auto& reel : data->ReelsData()) shown.push_back(reel->TargetStop());
            ASSERT_EQ(spin(*machine, shown)->TotalFactor, 0) << title << " " << testing::PrintToString(shown);
        }
    }
}

TEST(ClassicMachines, DrawTheWildOfTheMiddleReel) {
    Machine137::Machine137EvaluationController machine;
    std::set<std::string> wilds;
    // The stops are the same each time, so different names can only come from the draw of the
    // wild.
    for (int i = 0; i < 200; i++) wilds.insert(spin(machine, {16, 16, 16})->ReelsData()[1]->getCurrentSymbol()->Name);
    EXPECT_EQ(wilds.size(), 5U);
    machine.activateCheat("WILD6X");
    // The wild of six alone on three lines, and any sevens on the top row.
    EXPECT_EQ(spin(machine, {16, 16, 16})->TotalWin(), 3 * 240 + 400);
}

TEST(ClassicMachines, ShowThatReelsAreFullOfWilds) {
    Machine146::Machine146EvaluationController machine;
    machine.activateCheat("wild reels");
    const auto data = spin(machine, {8, 8, 8});
    EXPECT_EQ(data->TotalWin(), 100 * 5 * 30);
    for (const auto& reel : data->ReelsData()) EXPECT_TRUE(reel->Anticipation);
}

TEST(ClassicMachines, MultiplyWinsInARow) {
    Machine161::Machine161EvaluationController machine;
    const std::vector<int> win = {3, 3, 3}, loss = {12, 18, 0};  // wilds on the middle row; bars beside sevens
    // Each win moves the multiplier one step on, and the sixth stays at 25, the last step.
    for (int multiplier : {1, 2, 5, 10, 25, 25}) EXPECT_EQ(spin(machine, win)->TotalWin(), 100 * 5 * multiplier);
    EXPECT_EQ(spin(machine, loss)->MultiplierIndex, 0);
    // The win after a loss is paid at step 0 and leaves the index at 1.
    EXPECT_EQ(spin(machine, win)->MultiplierIndex, 1);
    // A stored index is forced into 0 to 4, the five steps: 5 becomes 4 and -1 becomes 0.
    for (auto [stored, taken] : {std::pair{3, 3}, {5, 4}, {-1, 0}}) {
        machine.SetMultiplierIndex(stored);
        EXPECT_EQ(machine.MultiplierIndex(), taken);
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
