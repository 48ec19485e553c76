#include <gtest/gtest.h>

#include "slots/machines/Machine040/Machine040EvaluationController.h"
#include "slots/machines/Machine041/Machine041EvaluationController.h"
#include "slots/machines/Machine115/Machine115EvaluationController.h"
#include "slots/machines/Machine118/Machine118EvaluationController.h"
#include "slots/machines/Machine173/Machine173EvaluationController.h"
#include "slots/machines/Titles.h"
#include "slots/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slots {
namespace {

TEST(ClassicFreeSpins, ArePlayedToTheLast) {
    const struct {
        std::string_view title;
        std::vector<int> trigger;
        std::vector<int> freeStops;
        std::vector<double> freePays;
    } cases[] = {
        {"Machine102", {5, 17, 5}, {5, 5, 5}, {30, 60, 90, 120, 150}},
        {"Machine040", {0, 9, 0}, {3, 3, 3}, {15, 15, 15, 15, 15, 15}},  // whichever reel is wild
        {"Machine144", {0, 9, 0}, {5, 0, 5}, {30, 30, 30, 30, 30}},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.title);
        const auto machine = findTitle(test.title)->createEvaluation();
        auto play = [&](const std::vector<int>& stops) {
            return std::static_pointer_cast<FreeSpinsEvaluationData>(spin(*machine, stops));
        };
        const auto trigger = play(test.trigger);
        EXPECT_TRUE(trigger->IsFreeSpinsTriggered);
        auto left = static_cast<int>(test.freePays.size());
        EXPECT_EQ(trigger->FreeSpinsLeft, left);
        for (double pay : test.freePays) {
            const auto data = play(test.freeStops);
            EXPECT_EQ(data->TotalFactor, pay);
            EXPECT_EQ(data->FreeSpinsLeft, --left);
            EXPECT_EQ(data->HasNext, left > 0);
            EXPECT_NE(data->ContextId, 0);
        }
        EXPECT_EQ(play({0, 0, 0})->ContextId, 0);
    }
}

TEST(ClassicFreeSpins, DrawTheirReels) {
    Machine040::Machine040EvaluationController wilds;
    Machine173::Machine173EvaluationController medals;
    std::set<int> wildReels, medalReels;
    for (int game = 0; game < 20; game++) {
        for (spin(wilds, {0, 10, 0}); wilds.mathConfig().CurrentContextId() != 0;) {
            wildReels.insert(wilds.doEvaluation(1)->ContextId);
        }
        const auto trigger = spin(medals, {8, 2, 12});
        EXPECT_TRUE(trigger->ReelsData()[2]->Anticipation);
        for (int left = trigger->FreeSpinsLeft; left > 0; left--) medalReels.insert(medals.doEvaluation(1)->ContextId);
    }
    EXPECT_EQ(wildReels, (std::set{1, 2, 3}));
    EXPECT_EQ(medalReels, (std::set{1, 2, 3}));
    medals.activateCheat("Silver");
    spin(medals, {8, 2, 12});
    for (int left = 10; left > 0; left--) EXPECT_EQ(spin(medals, {0, 0, 0})->TotalFactor, 5);
}

// Three suns and moons pay once, on a line or wherever they stand, and win ten free spins each time.
TEST(ClassicFreeSpins, AreWonBySunsAndMoons) {
    const struct {
        std::vector<int> stops;
        double factor;
    } cases[] = {
        {{11, 11, 11}, 100},   // suns on the first line
        {{11, 1, 11}, 50},     // a moon among them
        {{12, 12, 10}, 17},    // suns on no line, and a line of bars with two of them
        {{12, 2, 10}, 5 + 2},  // the same with a moon
    };
    for (const bool isAlternative : {false, true}) {
        for (const auto& test : cases) {
            Machine041::Machine041EvaluationController machine;
            if (isAlternative) EXPECT_TRUE(machine.mathConfig().SetAlternativeMathConfigV2());
            const auto trigger = spin(machine, test.stops);
            EXPECT_EQ(trigger->TotalFactor, test.factor);
            EXPECT_EQ(trigger->FreeSpinsLeft, 10);
            for (int left = 9; left > 0; left--) EXPECT_EQ(spin(machine, {11, 11, 4})->FreeSpinsLeft, left);
            const auto retrigger = spin(machine, test.stops);
            EXPECT_EQ(retrigger->TotalFactor, 2 * test.factor);
            EXPECT_EQ(retrigger->FreeSpinsLeft, 10);
            for (int left = 9; left >= 0; left--) EXPECT_EQ(spin(machine, {11, 11, 4})->HasNext, left > 0);
            EXPECT_EQ(machine.doEvaluation(1)->ContextId, isAlternative);
        }
    }
}

// Each chili pays the prize that it carries in this free spin, three of them win eight more.
TEST(ClassicFreeSpins, PayTheirChilis) {
    Machine115::Machine115EvaluationController machine;
    const auto trigger = spin(machine, {3, 3, 3});
    EXPECT_EQ(trigger->TotalFactor, 0);
    EXPECT_EQ(trigger->FreeSpinsLeft, 8);
    EXPECT_TRUE(trigger->ReelsData()[2]->Anticipation);
    const std::set<double> prizes{2, 3, 4};
    for (int left = 7; left > 0; left--) EXPECT_TRUE(prizes.contains(spin(machine, {3, 0, 0})->TotalFactor));
    machine.activateCheat("4");
    const auto retrigger = spin(machine, {2, 3, 4});
    EXPECT_EQ(retrigger->TotalWin(), 12 * 100);
    EXPECT_EQ(retrigger->FreeSpinsLeft, 8);
    EXPECT_TRUE(retrigger->ReelsData()[2]->Anticipation);
    for (int left = 7; left >= 0; left--) {
        const auto data = spin(machine, {3, 0, 3});
        EXPECT_EQ(data->TotalFactor, 8);
        EXPECT_EQ(data->HasNext, left > 0);
    }
    EXPECT_EQ(spin(machine, {3, 0, 3})->TotalFactor, 0);
}

// A reel pays its prize as it was before the spin; prizes that several reels raise grow by all of them.
TEST(ClassicFreeSpins, RaiseThePrizesOfTheirReels) {
    Machine118::Machine118EvaluationController machine;
    const struct {
        std::vector<int> stops;
        double factor;
        std::array<std::int64_t, 3> prizes;  // after the spin
    } cases[] = {
        {{17, 0, 0}, 5, {10, 5, 5}},                // up on the first reel
        {{0, 11, 0}, 5, {20, 10, 10}},              // all up
        {{16, 0, 16}, 20 + 10, {40, 10, 20}},       // up on the outer reels, above and below the line
        {{0, 0, 0}, 0, {40, 10, 20}},               // nothing
        {{5, 7, 3}, 25, {40, 10, 20}},              // a line of wilds
        {{7, 3, 19}, 40 + 10 + 20, {160, 80, 80}},  // all up twice, and the second once more
    };
    for (int game = 0; game < 2; game++) {
        const auto trigger = spin(machine, {18, 12, 14});
        EXPECT_EQ(trigger->TotalFactor, 0);
        EXPECT_EQ(trigger->FreeSpinsLeft, 10);
        EXPECT_EQ(machine.ReelsFactors(), (std::array<std::int64_t, 3>{5, 5, 5}));
        int left = 10;
        for (const auto& test : cases) {
            const auto data = spin(machine, test.stops);
            EXPECT_EQ(data->TotalFactor, test.factor);
            EXPECT_EQ(data->FreeSpinsLeft, --left);
            EXPECT_EQ(machine.ReelsFactors(), test.prizes);
        }
        while (left > 1) EXPECT_EQ(spin(machine, {0, 0, 0})->FreeSpinsLeft, --left);
        const auto last = spin(machine, {7, 0, 0});
        EXPECT_EQ(last->TotalFactor, 160);
        EXPECT_FALSE(last->HasNext);
        EXPECT_EQ(spin(machine, {17, 0, 0})->TotalFactor, 0);
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
