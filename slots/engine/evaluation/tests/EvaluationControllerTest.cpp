/*
 * Checks how a machine decides its stops and what it does with its results, on a toy whose draws
 * are certain. As only stop 0 has any weight, a reel that stands elsewhere was forced, scripted,
 * locked or teased, and 0, 0 means that the spin was drawn. Each test first sets up the machine,
 * then spins and compares the stops. Forced stops and scripts are used up by spins, so the order
 * of the calls matters.
 */
#include <gmock/gmock.h>

#include "engine/testing/ExpectErrors.h"
#include "slots/engine/evaluation/TeaserReelStops.h"
#include "slots/engine/evaluation/tests/ToyMachine.h"

namespace Kelvra::Pyxa::Slots {
namespace {

using testing::ElementsAre;

// Two reels of three stops, of which only the first is ever drawn.
class EvaluationController : public testing::Test {
protected:
    EvaluationController() {
        auto& config = machine.MathConfig;
        reels = config.addReels("left 0 | A:1 B:0 C:0\n right 0 | A:1 B:0 C:0", {0});
        // Stops 0 and 0 show A and A and pay 1.5, so a drawn spin wins until a test changes the
        // strip.
        auto rules = config.addRuleSet(0, {createField(2, 1)}, config.rules("AA 1.5 all A"));
        config.addContext({0, reels, {rules}, Evaluator::NoSymbolFactor, {}});
        config.ActivateContext(0);
    }

    std::vector<int> spin() {
        std::vector<int> stops;
        for (const auto& reel : machine.doEvaluation(1)->ReelsData()) stops.push_back(reel->TargetStop());
        return stops;
    }

    ToyEvaluationController machine;
    SlotReelsSet* reels;
};

TEST_F(EvaluationController, ForcesOneListOfStopsASpin) {
    machine.setGaffingStops({{1, 2}, {2, -2}});
    EXPECT_THAT(spin(), ElementsAre(1, 2));
    // Negative stops count from the end of the strip: -2 of three stops is stop 1.
    EXPECT_THAT(spin(), ElementsAre(2, 1));
    // Both lists are used up, so this spin is drawn.
    EXPECT_THAT(spin(), ElementsAre(0, 0));
}

TEST_F(EvaluationController, DrawsWhatForcedStopsLeaveOut) {
    engine::ExpectErrors errors;
    machine.setGaffingStops({{1}});
    EXPECT_EQ(errors.lines().size(), 1U);
    // A first list that is too short is dropped whole, and the left reel does not stop at 1
    // either.
    EXPECT_THAT(spin(), ElementsAre(0, 0));
    machine.setGaffingStops({{1, 1}, {2}});
    spin();
    // A later list that is too short still forces the reels that it reaches, and the right one is
    // drawn.
    EXPECT_THAT(spin(), ElementsAre(2, 0));
    EXPECT_EQ(errors.lines().size(), 2U);
}

TEST_F(EvaluationController, KeepsLockedReels) {
    machine.setGaffingStops({{1, 1}});
    const auto data = machine.doEvaluation(1);
    data->ReelsData()[0]->replaceSymbol(1, machine.MathConfig.symbol("W5"));
    machine.lockReel(*data->ReelsData()[0]);
    // The forced list is used up by now, so the right reel was drawn and is locked at stop 0.
    machine.lockReel(*machine.doEvaluation(1)->ReelsData()[1]);
    machine.setGaffingStops({{2, 2}});
    const auto held = machine.doEvaluation(1);
    // Locks outrank forced stops, and the locked record keeps its replaced symbol: without the
    // lock both reels would stand at 2.
    EXPECT_EQ(held->ReelsData()[0]->getCurrentSymbol()->Name, "W5");
    EXPECT_EQ(held->ReelsData()[1]->TargetStop(), 0);
    machine.unlockAllReels();
    // The stops 2 and 2 were used up by the spin with locked reels, though they moved nothing.
    EXPECT_THAT(spin(), ElementsAre(0, 0));
}

TEST_F(EvaluationController, GoesOnWhileRetained) {
    // Must not count below zero: otherwise the two retains and one release that follow would end
    // at zero, and HasNext would be false.
    machine.realease();
    machine.retain();
    machine.retain();
    machine.realease();
    EXPECT_TRUE(machine.doEvaluation(1)->HasNext);
    machine.realease();
    EXPECT_FALSE(machine.doEvaluation(1)->HasNext);
    // No new game was started between the two spins, so both results are kept.
    EXPECT_EQ(machine.getCurrentEvaluationResults().size(), 2U);
}

TEST_F(EvaluationController, NeverChangesAResultThatSomebodyHolds) {
    const auto first = machine.doEvaluation(10);
    EXPECT_EQ(first->TotalWin(), 15);
    // Changes the machine's own strip: B beside A wins nothing from here on.
    reels->Reels[0].replaceSymbol(0, machine.MathConfig.symbol("B"));
    // Several games, to give the machine the chance to use its records again. The one that the
    // test holds must not be among them.
    for (int game = 0; game < 3; game++) {
        machine.startEvaluation();
        EXPECT_EQ(machine.doEvaluation(10)->TotalWin(), 0);
    }
    EXPECT_EQ(first->TotalWin(), 15);
    EXPECT_EQ(first->ReelsData()[0]->Strip()[0]->Name, "A");
    EXPECT_EQ(first->ReelsData()[0]->getCurrentSymbol()->Name, "A");
}

TEST_F(EvaluationController, PicksThePresetNearestToTheWantedOutcome) {
    // Preset a stops the left reel at 1 and b at 2, so its stop tells which was picked. An exact
    // match is not needed: for a medium win the big one is taken, yet for a small win neither the
    // big nor the mega one is.
    struct {
        std::string_view presets;
        WinType wanted;
        int stop;  // of the left reel; 0 where nothing is scripted
    } const cases[] = {
        {"a: 1 1 big_win, b: 2 2 no_win", WinType::medium_win, 1},
        {"a: 1 1 super_win, b: 2 2 mega_win", WinType::big_win, 1},
        {"a: 1 1 big_win, b: 2 2 mega_win", WinType::small_win, 0},
        {"a: 1 1 free_game", WinType::mini_game, 1},
        {"a: 1 1 free_game, b: 2 2 mini_game", WinType::mini_game, 2},
        {"a: 1 1 scripted_win, b: 2 2 small_win", WinType::scripted_win, 0},
        {"a: 1 1, b: 2 2 scripted_win", WinType::small_win, 0},
        {"a: 1 1 big_win", WinType::no_win, 1},
        {"", WinType::big_win, 0},
    };
    for (const auto& test : cases) {
        machine.MathConfig.context(0).Presets = machine.MathConfig.presets(test.presets);
        machine.activateScriptedSession(test.wanted);
        const auto data = machine.doEvaluation(1);
        EXPECT_EQ(data->ReelsData()[0]->TargetStop(), test.stop) << test.presets;
        EXPECT_EQ(data->ScriptedSessionGame != nullptr, test.stop != 0) << test.presets;
        // A script decides one spin only, and the next is drawn again. This also leaves nothing
        // over for the next case.
        EXPECT_THAT(spin(), ElementsAre(0, 0));
    }
}

TEST_F(EvaluationController, PrefersForcedStopsToScripts) {
    machine.MathConfig.context(0).Presets = machine.MathConfig.presets("a: 1 1 big_win, b: 2 2 scripted_win");
    machine.activateScriptedWin();
    EXPECT_THAT(spin(), ElementsAre(2, 2));
    machine.activateScriptedWin();
    machine.activateScriptedSession(WinType::big_win);
    // Of two requests before the same spin, the second one, for a big win, decides.
    EXPECT_THAT(spin(), ElementsAre(1, 1));
    machine.activateScriptedSession(WinType::big_win);
    machine.setGaffingStops("b");
    const auto data = machine.doEvaluation(1);
    EXPECT_EQ(data->ReelsData()[0]->TargetStop(), 2);
    // Stops forced by the name of a preset count as scripted, too.
    EXPECT_TRUE(data->ScriptedSessionGame);
    // The big win that was outranked does not come back a spin later.
    EXPECT_THAT(spin(), ElementsAre(0, 0));
}

TEST_F(EvaluationController, TeasesLosingSpinsThatNobodyForced) {
    // A probability of 1 and a single set of stops leave nothing to chance.
    TeaserReelStops always(2, 1, "1 2");
    engine::Random chance;
    auto stopsAfterTeaser = [&] {
        const auto data = machine.doEvaluation(1);
        always.tease(*data, chance);
        return std::vector{data->ReelsData()[0]->TargetStop(), data->ReelsData()[1]->TargetStop()};
    };
    EXPECT_THAT(stopsAfterTeaser(), ElementsAre(0, 0));  // a win
    reels->Reels[0].replaceSymbol(0, machine.MathConfig.symbol("B"));
    EXPECT_THAT(stopsAfterTeaser(), ElementsAre(1, 2));
    machine.setGaffingStops({{2, 2}});
    // Stops 2 and 2 lose as well, but they were forced and so stay.
    EXPECT_THAT(stopsAfterTeaser(), ElementsAre(2, 2));
}

TEST_F(EvaluationController, DrawsByWeight) {
    const auto table = machine.MathConfig.weightedNumbers("10:0 11:5 12:0 13:5000");
    std::map<double, int> drawn;
    for (int i = 0; i < 100'000; i++) drawn[machine.getWeightedValue(table)]++;
    EXPECT_EQ(drawn.size(), 2U);
    // 5 of 5,005 in 100,000 draws is about 100. The standard deviation is near 10, so the margin
    // of 50 is five of them.
    EXPECT_NEAR(drawn[11], 100, 50);
    // With no weight at all nothing can be drawn, and the value is 0.
    EXPECT_EQ(machine.getWeightedValue(machine.MathConfig.weightedNumbers("10:0 11:0")), 0);
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
