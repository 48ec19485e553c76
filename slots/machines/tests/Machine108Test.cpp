/*
 * Triggers each bonus from the base reels and checks how its free spins nudge wilds, give them
 * prizes and add up the wins. The controller holds the running bonus and the progress towards the
 * super bonus, so a trigger has to come before the spins that it affects. Progress set from
 * outside is tested with values beyond its range too.
 */
#include <gtest/gtest.h>

#include "slots/machines/Machine108/Machine108EvaluationController.h"
#include "slots/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slots::Machine108 {
namespace {

// Stops of the base reels that show three of the bonus symbols.
const std::vector<int> nudgeBonus = {11, 5, 13}, creditBonus = {9, 3, 11}, comboBonus = {10, 4, 12};
const std::vector<int> oneWild = {17, 0, 0};  // on the free spins' reels: the top one of its three, on the middle row

TEST(Machine108, NudgesWildsAndGivesThemPrizes) {
    const struct {
        const std::vector<int>& trigger;
        GameType type;
        std::vector<int> nudgeStops;
        std::size_t prizes;
    } cases[] = {
        {nudgeBonus, GameType::NudgeBonus, {18, 0, 0}, 0},
        {creditBonus, GameType::CreditBonus, {0, 0, 0}, 2},
        {comboBonus, GameType::ComboBonus, {18, 0, 0}, 3},
    };
    for (const auto& test : cases) {
        Machine108EvaluationController machine;
        const auto trigger = spin(machine, test.trigger);
        EXPECT_EQ(trigger->NewGameType, test.type);
        EXPECT_EQ(trigger->TotalWin(), 0);
        const auto data = spin(machine, oneWild);
        EXPECT_EQ(data->NudgeStops, test.nudgeStops);
        // The reel still reports where it landed, the nudge is told apart from it.
        EXPECT_EQ(data->ReelsData()[0]->TargetStop(), 17);
        EXPECT_EQ(data->FeaturesCombos().size(), test.prizes);
        double prizes = 0;
        for (const Combo& combo : data->FeaturesCombos()) prizes += combo.Factor;
        // No prize is below half a bet.
        EXPECT_GE(prizes, 0.5 * static_cast<double>(test.prizes));
        EXPECT_DOUBLE_EQ(data->TotalFactor, prizes + data->getReelsCombosTotalFactor());
    }
}

TEST(Machine108, PaysFiveLinesOfWildsWhereAllReelsAreNudged) {
    Machine108EvaluationController machine;
    spin(machine, nudgeBonus);
    // Five lines at 20 bets each make 100 bets, a win of 10,000.
    EXPECT_EQ(spin(machine, {17, 15, 5})->TotalWin(), 100 * 5 * 20);
    // A spin that wins nothing keeps the sum of the bonus so far.
    EXPECT_EQ(spin(machine, {0, 0, 0})->AccumBonusWin, 100 * 5 * 20);
}

TEST(Machine108, WinsTheSuperBonusWithTenOfBothKinds) {
    Machine108EvaluationController machine;
    // One credit bonus is missing: the trigger makes it 10, and the 12 of the other kind are
    // already enough.
    machine.setBonusProgress(9, 12);
    EXPECT_EQ(spin(machine, creditBonus)->NewGameType, GameType::CreditBonus);
    EXPECT_EQ(machine.BonusData().CreditProgress, 10);
    for (int left = 7; left > 0; left--) {
        EXPECT_EQ(spin(machine, {0, 0, 0})->NewGameType, GameType::CreditBonus);
        EXPECT_EQ(machine.BonusData().FreeSpinsLeft, left);
    }
    // The credit bonus plays out first, and its eighth spin leads on to the super bonus, which
    // uses up the progress of both kinds.
    EXPECT_EQ(spin(machine, {0, 0, 0})->NewGameType, GameType::SuperBonus);
    EXPECT_EQ(machine.BonusData().CreditProgress + machine.BonusData().NudgeProgress, 0);
    machine.activateCheat("SetMaxProgress");  // for the next one, not to make this one endless
    for (int left = 19; left >= 0; left--) EXPECT_EQ(spin(machine, {0, 0, 0})->HasNext, left > 0);
    // Full progress does not start another bonus by itself, and the old bonus win is gone in the
    // base game.
    const auto data = spin(machine, {0, 0, 0});
    EXPECT_EQ(data->PrevGameType, GameType::Base);
    EXPECT_EQ(data->AccumBonusWin, 0);

    // A negative progress becomes 0, and the largest possible number still counts as at least ten.
    machine.setBonusProgress(-1, std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(machine.BonusData().CreditProgress, 0);
    EXPECT_GE(machine.BonusData().NudgeProgress, 10);
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots::Machine108
