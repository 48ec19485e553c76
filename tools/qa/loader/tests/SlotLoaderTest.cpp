#include <set>

#include "engine/base/Random.h"
#include "engine/testing/ExpectErrors.h"
#include "slots/v2/engine/dress/MachineDress.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace Kelvra::Pyxa {
namespace {

using namespace Slot::v2::Framework;

TEST_F(PlayedMachine, PaysToTheCoin) {
    for (const auto& title : Slot::v2::Slots::titles()) {
        SCOPED_TRACE(title.Name);
        enter(title.Name);
        for (int game = 0; game < 3; game++) {
            const std::int64_t credits = loader.Service().Credits();
            const int games = loader.Service().gamesPaid;
            loader.Current()->play();
            ASSERT_GT(finishGame(), 0);
            expectOneGame(credits, games);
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

TEST_F(PlayedMachine, WhoLeavesFreeSpinsIsPaidThemAll) {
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

// A machine whose first win breaks its show.
struct Clumsy : FreeSpinsGameController {
    using FreeSpinsGameController::FreeSpinsGameController;
    bool isBroken = true;

    Routine HandleSpinWin(std::int64_t accumulatedWin) override {
        co_await FreeSpinsGameController::HandleSpinWin(accumulatedWin);
        if (std::exchange(isBroken, false)) throw std::runtime_error("The curtain is stuck");
    }
};

TEST_F(PlayedMachine, AFaultInAShowCostsNobodyTheirWin) {
    loader.Machines().add("Clumsy", [](SceneObject& machine) {
        auto evaluation = Slot::v2::Slots::findTitle("Machine198")->createEvaluation();
        dressMachine(machine.add<Clumsy>(std::move(evaluation)), SlotThinConfigAssetV2::of("Machine198"));
    });
    enter("Clumsy");
    for (int game = 0; game < 2; game++) {
        const engine::ExpectErrors errors;
        const std::int64_t credits = loader.Service().Credits();
        const int games = loader.Service().gamesPaid;
        loader.Current()->playGaff("3xFG");
        ASSERT_GT(finishGame(0.1F), 0);
        expectOneGame(credits, games);
        EXPECT_EQ(errors.lines().size(), game == 0 ? 1U : 0U);
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa
