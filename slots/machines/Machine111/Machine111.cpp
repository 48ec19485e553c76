/*
 * Builds the machine's controller, which holds back the end of a spin until the symbols on all
 * reels have come to rest. build gives it the evaluation and the display of wins, and then dresses
 * it.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/LineWildsGameController.h"
#include "slots/machines/Machine111/Machine111MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine111 {

// A win is shown when the wilds have landed for good.
class Machine111GameController : public LineWildsGameController {
public:
    using LineWildsGameController::LineWildsGameController;

protected:
    Routine handleSpinEnd() override {
        // Asked again until the current symbol of each reel is idle; one that never comes to rest
        // would hold up the spin for good.
        co_await until([this] {
            return std::ranges::all_of(CurrentReelsGroupController->ReelControllers, [](const auto& reel) {
                return reel->View->CurrentSymbol()->View().Animator->IsIdle();
            });
        });
        co_await LineWildsGameController::handleSpinEnd();
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<Machine111GameController>(std::make_unique<Machine111EvaluationController>());
    auto& wins = machine.add<WinControllerMultiLine>();
    wins.DelayTime = 2.1F;
    controller.WinController = wins;
    dressMachine(controller, look);
    controller.WinLights = addReelLights(machine, *controller.ReelsGroupDefault, look.Accent);
}

}  // namespace Kelvra::Pyxa::Slots::Machine111
