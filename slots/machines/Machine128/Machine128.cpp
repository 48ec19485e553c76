/*
 * Puts the machine's controller on a scene object and changes the backdrop while a reel is
 * awaited. build hands the controller its evaluation, dresses it and adds the lights. From then on
 * the hooks switch one shared FreeSpinsBackground on and off, besides what the base class does.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/LineWildsGameController.h"
#include "slots/machines/Machine128/Machine128MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine128 {

// The sky glows in another colour while the last reel may bring the third wild.
class Machine128GameController : public LineWildsGameController {
public:
    using LineWildsGameController::LineWildsGameController;

protected:
    bool isLandingWaitedFor() const override {
        return std::ranges::any_of(CurrentReelsGroupController->ReelControllers,
                                   [](const auto& reel) { return isOnWild(*reel); });
    }
    void onAnticipationStart(SlotReelController& reel) override {
        FreeSpinsBackground->appear();
        LineWildsGameController::onAnticipationStart(reel);
    }
    void onAnticipationFinish(SlotReelController& reel) override {
        FreeSpinsBackground->disappear();
        LineWildsGameController::onAnticipationFinish(reel);
    }
    // A game broken off in mid-wait may not reach onAnticipationFinish, so the background is taken
    // away here as well.
    void HandleGameBrokenOff() override {
        LineWildsGameController::HandleGameBrokenOff();
        FreeSpinsBackground->disappear();
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<Machine128GameController>(std::make_unique<Machine128EvaluationController>());
    dressMachine(controller, look);
    // ReelsGroupDefault is dereferenced here, so it must be set by now.
    controller.WinLights = addReelLights(machine, *controller.ReelsGroupDefault, look.Accent);
}

}  // namespace Kelvra::Pyxa::Slots::Machine128
