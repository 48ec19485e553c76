/*
 * Checks that a multiplier lasts as long as the free spins, and that each preset wins by its own
 * rule. The cheat comes before the trigger, and the state of one controller carries all the later
 * spins.
 */
#include <gtest/gtest.h>

#include "slots/machines/Machine004/Machine004EvaluationController.h"
#include "slots/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slots::Machine004 {
namespace {

TEST(Machine004, MultipliesFreeSpins) {
    Machine004EvaluationController machine;
    machine.activateCheat("3");
    EXPECT_TRUE(spin(machine, {3, 3, 3})->IsFreeSpinsTriggered);
    for (int left = 9; left >= 0; left--) {
        const auto data = spin(machine, {5, 5, 5});
        EXPECT_EQ(data->FreeSpinsLeft, left);
        EXPECT_EQ(data->WinMultiplier, 3);
        // The 30 bets of the line become 90, a win of 9,000.
        EXPECT_EQ(data->TotalWin(), 100 * 30 * 3);
    }
    // After the tenth free spin the same stops pay 3,000 again.
    EXPECT_EQ(spin(machine, {5, 5, 5})->TotalWin(), 100 * 30);
}

// Each preset is named for the rule that it shows.
TEST(Machine004, ShowsItsPresets) {
    Machine004EvaluationController machine;
    for (const Preset& preset : machine.MathConfig.context(0).Presets) {
        machine.setGaffingStops(preset.Name);
        const auto data = machine.doEvaluation(1);
        // Exactly one win is needed before the first can be read and compared.
        ASSERT_EQ(data->AllCombos().size(), 1U) << preset.Name;
        EXPECT_EQ(data->AllCombos()[0].RuleName, preset.Name);
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots::Machine004
