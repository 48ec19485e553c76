#include <set>

#include "game/ui/SystemDialogs.h"
#include "engine/base/Random.h"
#include "engine/testing/ExpectErrors.h"
#include "slots/engine/dress/MachineDress.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace Kelvra::Pyxa {
namespace {

using namespace Slots;

TEST_F(PlayedMachine, PaysToTheCoin) {
    for (const auto& title : Slots::titles()) {
        SCOPED_TRACE(title.Name);
        enter(title.Name);
        for (int game = 0; game < 3; game++) {
            const std::int64_t credits = loader.Service().Credits();
            const int games = loader.Service().gamesPaid;
            loader.Current()->play();
            ASSERT_GT(finishGame(0.1F), 0);
            expectOneGame(credits, games);
            expectReelsShowLastSpin();
        }
        loader.leave();
    }
}

TEST_F(PlayedMachine, PressesInAnyStateStartNoSecondGame) {
    enter("Machine198");
    for (int pressed = 0; pressed < 400; pressed += 19) {
        SCOPED_TRACE(pressed);
        const std::int64_t credits = loader.Service().Credits();
        const int games = loader.Service().gamesPaid;
        loader.Current()->playGaff("3xFG");
        run.frames(pressed);
        ASSERT_TRUE(loader.Current()->Game()->IsBusy());
        loader.Current()->play();
        loader.Current()->play();
        ASSERT_GT(finishGame(0.1F), 0);
        expectOneGame(credits, games);
    }
}

// A child has got hold of the game, and of the testers' panels.
TEST_F(PlayedMachine, WhoeverPressesAnythingBreaksNothing) {
    loader.IsForTesters = true;
    engine::Random random(seed);
    for (int press = 0; press < 150; press++) {
        std::vector<Button*> buttons;
        for (const auto& root : run.world.roots()) {
            const auto found = root->getAllBelow<Button>();
            buttons.insert(buttons.end(), found.begin(), found.end());
        }
        ASSERT_TRUE(!buttons.empty() || !loader.Current()->IsIdle()) << "there is no way on";
        if (!buttons.empty()) run.click(buttons[random.below(static_cast<std::uint32_t>(buttons.size()))]->object());
        run.frames(static_cast<int>(random.below(20)), 0.05F);
    }
    loader.leave();
    enter("Machine198");
    const std::int64_t credits = loader.Service().Credits();
    const int games = loader.Service().gamesPaid;
    loader.Current()->play();
    ASSERT_GT(finishGame(0.1F), 0);
    expectOneGame(credits, games);
}

TEST_F(PlayedMachine, WhoLeavesFreeSpinsIsPaidThemAll) {
    run.frames(30);  // until the menu is painted, which takes generators of random numbers, too
    std::set<std::int64_t> wins;
    for (int leavingAfter : {0, 1, 4, 8, 14, 600}) {
        engine::Random::seedRun(5);  // the same game each time
        enter("Machine198");
        const std::int64_t credits = loader.Service().Credits();
        const int games = loader.Service().gamesPaid;
        loader.Current()->playGaff("3xFG");
        for (int frame = 0; frame < leavingAfter * 10 && loader.Current()->Game()->IsBusy(); frame++) run.frame(0.1F);
        loader.leave();
        wins.insert(loader.Service().Credits() - credits);
        EXPECT_EQ(loader.Service().gamesPaid, games + 1);
    }
    EXPECT_EQ(wins.size(), 1U);
}

TEST_F(PlayedMachine, AMachineThatIsSwitchedOffForAWhilePaysAndCanBePlayedOn) {
    enter("Machine198");
    SceneObject& machine = loader.Current()->object();
    const auto& game = static_cast<const FreeSpinsGameController&>(*loader.Current()->Game());
    for (int after = 0; after < 1200; after += 171) {
        SCOPED_TRACE(after);
        const std::int64_t credits = loader.Service().Credits();
        const int games = loader.Service().gamesPaid;
        loader.Current()->playGaff("3xFG");
        run.frames(after);
        ASSERT_TRUE(loader.Current()->Game()->IsBusy());
        machine.setActive(false);
        run.frames(2);
        machine.setActive(true);
        run.frames(2);
        EXPECT_TRUE(loader.Current()->IsIdle());
        EXPECT_FALSE(game.FreeSpinsBackground->object().active());
        expectOneGame(credits, games);
    }
}

struct Hall : PlayedMachine {
    BaseSlotGame& addNeighbour(std::string title) {
        auto& machine = run.world.addRoot("Neighbour").add<BaseSlotGame>();
        loader.get<Zimbre::Injector>().Inject(machine);
        machine.configure(std::move(title), SlotThinConfigAsset::of("Machine198"));
        machine.loadMinAssets();
        return machine;
    }
};

TEST_F(Hall, OnlyTheMachineThatWasEnteredCanBePlayed) {
    enter("Machine162");
    BaseSlotGame& neighbour = addNeighbour("Machine198");
    StandardFrontPanelController& panel = neighbour.FrontPanel();
    for (auto* press : {&panel.OnSpin, &panel.OnAutoSpin, &panel.OnInfo, &panel.OnBetUp}) (*press)();
    run.frames(2);
    EXPECT_FALSE(neighbour.IsAutoPlay());
    EXPECT_EQ(loader.Service().Credits(), StubSlotServiceCommon::startingCredits);
}

// A machine whose show breaks at one of its steps, in the second of its spins if there is one.
struct Clumsy : FreeSpinsGameController {
    using FreeSpinsGameController::FreeSpinsGameController;
    using Base = FreeSpinsGameController;
    std::string broken;

    void step(std::string_view name, std::size_t spins = 2) {
        if (broken != name || Evaluation().getCurrentEvaluationResults().size() < spins) return;
        broken.clear();
        throw std::runtime_error("The curtain is stuck");
    }
    Routine after(std::string_view name, Routine shown) {
        co_await std::move(shown);
        step(name);
    }
    Routine HandleRoundBegin() override { return after("HandleRoundBegin", Base::HandleRoundBegin()); }
    Routine HandleSpinBegin() override { return after("HandleSpinBegin", Base::HandleSpinBegin()); }
    Routine handleSpinEnd() override { return after("handleSpinEnd", Base::handleSpinEnd()); }
    Routine HandleSpinWin(std::int64_t win) override { return after("HandleSpinWin", Base::HandleSpinWin(win)); }
    Routine HandleRoundEnd() override { return after("HandleRoundEnd", Base::HandleRoundEnd()); }
    Routine ResetWinController() override { return after("ResetWinController", Base::ResetWinController()); }
    Routine HandleGameEnd(ISlotGameResult& result) override {
        return after("HandleGameEnd", Base::HandleGameEnd(result));
    }
    std::shared_ptr<ISlotGameResult> CreateAndPopulateGameResult() override {
        step("CreateAndPopulateGameResult");
        return Base::CreateAndPopulateGameResult();
    }
    void onReelSpinStop(SlotReelController& reel) override {
        step("onReelSpinStop");
        Base::onReelSpinStop(reel);
    }
};

TEST_F(PlayedMachine, AFaultInAShowCostsNobodyTheirWin) {
    loader.Machines().add("Clumsy", [](SceneObject& machine) {
        auto evaluation = Slots::findTitle("Machine147")->createEvaluation();
        dressMachine(machine.add<Clumsy>(std::move(evaluation)), SlotThinConfigAsset::of("Machine147"));
    });
    enter("Clumsy");
    auto& clumsy = static_cast<Clumsy&>(*loader.Current()->Game());
    for (const char* step : {"HandleRoundBegin", "HandleSpinBegin", "onReelSpinStop", "handleSpinEnd", "HandleSpinWin",
                             "ResetWinController", "HandleRoundEnd", "CreateAndPopulateGameResult", "HandleGameEnd"}) {
        clumsy.broken = step;
        for (const char* preset : {"3xFG", "5xACE", "3xFG"}) {
            const bool isBroken = !clumsy.broken.empty();
            SCOPED_TRACE(step);
            const engine::ExpectErrors errors;
            const std::int64_t credits = loader.Service().Credits();
            const int games = loader.Service().gamesPaid;
            loader.Current()->playGaff(preset);
            ASSERT_GT(finishGame(0.1F), 0);
            expectOneGame(credits, games);
            EXPECT_EQ(errors.lines().size(), isBroken ? 1U : 0U);
            if (!isBroken) expectReelsShowLastSpin();
            EXPECT_TRUE(loader.Current()->IsIdle());
            run.frames(60);
            EXPECT_FALSE(clumsy.FreeSpinsBackground->object().active());
        }
    }
}

// Machines that can't be played: what they need never comes, or something of theirs is broken.
struct Forgotten : FreeSpinsGameController {
    using FreeSpinsGameController::FreeSpinsGameController;
    std::shared_ptr<Operation<>> LoadInitialData() override { return std::make_shared<Operation<>>(); }
};
struct Broken : FreeSpinsGameController {
    using FreeSpinsGameController::FreeSpinsGameController;
    Routine HandleInitialization() override { throw std::runtime_error("There is no curtain"); }
};
template <class T>
void buildUnplayable(SceneObject& machine) {
    auto evaluation = Slots::findTitle("Machine162")->createEvaluation();
    dressMachine(machine.add<T>(std::move(evaluation)), SlotThinConfigAsset::of("Machine162"));
}

TEST_F(Hall, AMachineThatIsSwitchedOffWhileItLoadsIsLoadedAnew) {
    loader.Machines().add("Forgotten", buildUnplayable<Forgotten>);
    BaseSlotGame& machine = addNeighbour("Forgotten");
    for (int visit = 0; visit < 2; visit++) {
        const auto loading = machine.loadFullGameAssets(10);
        run.frames(2);
        EXPECT_FALSE(loading->IsDone());
        machine.object().setActive(false);
        EXPECT_TRUE(loading->IsError());
        EXPECT_FALSE(machine.Game());
        machine.object().setActive(true);
    }
}

TEST_F(PlayedMachine, AMachineThatCantBeLoadedLeavesNothingBehind) {
    loader.Machines().add("Forgotten", buildUnplayable<Forgotten>);
    loader.Machines().add("Broken", buildUnplayable<Broken>);
    struct {
        const char* machine;
        double leftAfter;  // seconds; it is given up after 10
        std::size_t errors;
    } const cases[] = {{"Broken", 0, 1}, {"Forgotten", 1, 0}, {"Forgotten", 0, 1}};
    const std::size_t roots = run.world.roots().size();
    for (const auto& [machine, leftAfter, errors] : cases) {
        SCOPED_TRACE(machine);
        const engine::ExpectErrors expected;
        EXPECT_EQ(loader.enter(machine), "");
        run.frames(static_cast<int>(leftAfter * 60));
        if (leftAfter > 0) {
            EXPECT_TRUE(run.world.find("WorldLoadingScreen"));
            loader.leave();
        }
        run.frames(11 * 60);
        EXPECT_FALSE(loader.Current());
        EXPECT_EQ(run.world.roots().size(), roots);
        EXPECT_FALSE(run.world.find("WorldLoadingScreen"));
        EXPECT_EQ(expected.lines().size(), errors);
        const auto* alert = run.world.find("UI")->getBelow<AlertWidget>();
        EXPECT_EQ(alert != nullptr, errors > 0);  // by which the player is told
        if (alert) run.click(alert->PositiveButton->object());
    }
    enter("Machine162");
}

}  // namespace
}  // namespace Kelvra::Pyxa
