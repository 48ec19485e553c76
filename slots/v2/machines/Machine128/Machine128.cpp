/*
 * Builds the machine and ties a second background to the anticipation of its reels. The controller
 * shows it when an anticipation starts and hides it when that finishes or the game is broken off,
 * passing each event on to the base class as well.
 */
#include "slots/v2/engine/dress/MachineDress.h"
#include "slots/v2/engine/game/LineWildsGameController.h"
#include "slots/v2/machines/Machine128/Machine128MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine128 {

// The sky glows in another colour while the last reel may bring the third wild.
class Machine128GameController : public LineWildsGameController {
public:
    using LineWildsGameController::LineWildsGameController;

protected:
    // One reel on a wild is enough, whichever it is.
    bool isLandingWaitedFor() const override {
        return std::ranges::any_of(CurrentReelsGroupController->ReelControllers,
                                   [](const auto& reel) { return isOnWild(*reel); });
    }
    void onAnticipationStart(SlotReelControllerV2& reel) override {
        FreeSpinsBackground->appear();
        LineWildsGameController::onAnticipationStart(reel);
    }
    void onAnticipationFinish(SlotReelControllerV2& reel) override {
        FreeSpinsBackground->disappear();
        LineWildsGameController::onAnticipationFinish(reel);
    }
    void HandleGameBrokenOff() override {
        LineWildsGameController::HandleGameBrokenOff();
        // A game broken off during an anticipation need not reach onAnticipationFinish, so the
        // glow is ended here too.
        FreeSpinsBackground->disappear();
    }
};

void build(SceneObject& machine, const SlotThinConfigAssetV2& look) {
    auto& controller = machine.add<Machine128GameController>(std::make_unique<Machine128EvaluationController>());
    dressMachine(controller, look);
    // ReelsGroupDefault is dereferenced here, so it has to be set by the time the lights are
    // added.
    controller.WinLights = addReelLights(machine, *controller.ReelsGroupDefault, look.Accent);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine128
