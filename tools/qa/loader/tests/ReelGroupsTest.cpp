#include "slots/engine/dress/MachineDress.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace Kelvra::Pyxa {
namespace {

using namespace Slots;

// A machine that plays its free games on other reels, which fade in over the usual ones.
struct TwoFloors : FreeSpinsGameController {
    using FreeSpinsGameController::FreeSpinsGameController;
    Ref<SlotReelsGroupController> upper;
    int stops = 0, upperSpins = 0;

    Routine HandleInitialization() override {
        upper->initialize(*Evaluation().mathConfig().context().Reels);
        AddReelGroupController(*upper);
        co_return;
    }
    Routine HandleRoundBegin() override {
        const bool isUpper = Evaluation().getCurrentEvaluationResults().size() > 1;
        SlotReelsGroupController& before = *CurrentReelsGroupController;
        activateReelGroupController(isUpper ? 1 : 0, false);
        WinController->reelsGroupController = CurrentReelsGroupController;
        if (&before != CurrentReelsGroupController.get()) {
            SwitchReels(CurrentReelsGroupController->object().getOrAdd<CanvasGroup>(),
                        before.object().getOrAdd<CanvasGroup>(), 0.3F);
        }
        return FreeSpinsGameController::HandleRoundBegin();
    }
    void onReelSpinStop(SlotReelController& reel) override {
        stops++;
        FreeSpinsGameController::onReelSpinStop(reel);
    }
    Routine handleSpinEnd() override {
        EXPECT_EQ(std::exchange(stops, 0), 5);
        EXPECT_NE(upper->object().active(), ReelsGroupDefault->object().active());
        upperSpins += upper->object().active();
        for (const auto& data : CurrentEvaluationData()->ReelsData()) {
            const auto shown =
                CurrentReelsGroupController->getReelByIndex(data->Reel().Index).getCurrentDisplayedSymbols();
            for (std::size_t row = 0; row < shown.size(); row++)
                EXPECT_EQ(shown[row]->Symbol, data->VisibleStops()[row]);
        }
        return FreeSpinsGameController::handleSpinEnd();
    }
};

TEST_F(PlayedMachine, MayChangeItsReels) {
    loader.Machines().add("TwoFloors", [](SceneObject& machine) {
        auto& controller = machine.add<TwoFloors>(Slots::findTitle("Machine198")->createEvaluation());
        dressMachine(controller, SlotThinConfigAsset::of("Machine198"));
        auto& upper = addReels(machine, *controller.Evaluation().mathConfig().context().Reels);
        upper.Id = 1;
        upper.object().setActive(false);
        controller.upper = upper;
    });
    enter("TwoFloors");
    const auto& machine = static_cast<TwoFloors&>(*loader.Current()->Game());
    for (const char* preset : {"3xFG", "4x10"}) {
        const std::int64_t credits = loader.Service().Credits();
        const int games = loader.Service().gamesPaid;
        loader.Current()->playGaff(preset);
        ASSERT_GT(finishGame(), 0);
        expectOneGame(credits, games);
    }
    EXPECT_GE(machine.upperSpins, 5);
}

}  // namespace
}  // namespace Kelvra::Pyxa
