/*
 * Follows a bank that grows with each scatter from spin to spin until the wheel pays it out, and
 * feeds the controller stored banks that cannot be right. Each spin both reads and changes the
 * collected state, so the expected sums add up what earlier spins put in.
 */
#include <gtest/gtest.h>

#include "slots/machines/Machine081/Machine081EvaluationController.h"
#include "slots/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slots::Machine081 {
namespace {

const std::vector<int> threeScatters = {16, 10, 6};  // on the middle row, between blanks

TEST(Machine081, PaysTheBankThroughTheWheel) {
    Machine081EvaluationController machine;
    machine.SetCollected({.Bank = 12'345, .ScatCount = 245, .ScatCountMax = 250});
    const auto before = spin(machine, threeScatters);
    EXPECT_FALSE(before->WheelIsTriggered);
    EXPECT_EQ(machine.Collected().ScatCount, 248);
    EXPECT_DOUBLE_EQ(machine.Collected().Bank, 12'345 + before->BankAddition);

    // 248 + 3 would be 251, but the count stops at its maximum of 250, which triggers the wheel.
    const auto data = spin(machine, threeScatters);
    EXPECT_TRUE(data->WheelIsTriggered);
    EXPECT_EQ(data->Collected.ScatCount, 250);
    EXPECT_DOUBLE_EQ(data->Collected.Bank, 12'345 + before->BankAddition + data->BankAddition);
    // Each of the three scatters adds 20 to 500, so one spin adds 60 to 1,500.
    EXPECT_GE(data->BankAddition, 3 * 20);
    EXPECT_LE(data->BankAddition, 3 * 500);
    EXPECT_EQ(data->WheelFactor, machine.MathConfig.WHEEL.Values[static_cast<std::size_t>(data->WheelIndex)]);
    // The bank can hold a fraction, which is cut off before the wheel multiplies it.
    EXPECT_EQ(data->TotalWin(), data->WheelFactor * static_cast<std::int64_t>(data->Collected.Bank));

    // The spin's data still shows the full bank, while the machine has already begun an empty one.
    EXPECT_EQ(machine.Collected().Bank, 0);
    EXPECT_EQ(machine.Collected().ScatCount, 0);
    EXPECT_GE(machine.Collected().ScatCountMax, 50);
}

TEST(Machine081, TakesNoImpossibleBank) {
    Machine081EvaluationController machine;
    EXPECT_GE(machine.Collected().ScatCountMax, 50);
    for (const ScatterBank& stored : {ScatterBank{-5, -5, -5}, ScatterBank{1e300, 1'000, 1'000}}) {
        machine.SetCollected(stored);
        const ScatterBank& taken = machine.Collected();
        EXPECT_TRUE(taken.ScatCountMax >= 50 && taken.ScatCountMax <= 250) << taken.ScatCountMax;
        EXPECT_TRUE(taken.ScatCount >= 0 && taken.ScatCount <= taken.ScatCountMax) << taken.ScatCount;
        // A bank of 1e300 would not fit into a 64-bit win, so it has to be limited before the
        // wheel can pay it.
        EXPECT_GE(spin(machine, threeScatters)->TotalWin(), 0);
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots::Machine081
