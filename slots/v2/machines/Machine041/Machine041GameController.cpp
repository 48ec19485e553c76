/*
 * Puts the machine together and shows a multiplier sign of 2 while free spins run. The evaluation
 * is created first and handed to the game controller, which is then configured and dressed.
 */
#include "slots/v2/engine/dress/MachineDress.h"
#include "slots/v2/engine/dress/MultiplierSign.h"
#include "slots/v2/machines/Machine041/Machine041EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine041 {

// Tells that free spins pay double.
class Machine041GameController : public FreeSpinsGameController {
public:
    // Filled by build as its last step. The free spins methods use it without a check, so it must
    // be set before they run.
    Ref<MultiplierSign> FreeSpinsAwardLabel;

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine StartFreeSpins() override {
        // The sign appears only once the start of the base class has run to its end.
        co_await FreeSpinsGameController::StartFreeSpins();
        FreeSpinsAwardLabel->show(2);
    }
    void FinishFreeSpins() override {
        FreeSpinsGameController::FinishFreeSpins();
        FreeSpinsAwardLabel->show(0);
    }
};

void build(SceneObject& machine, const SlotThinConfigAssetV2& look) {
    auto evaluation = std::make_unique<Machine041EvaluationController>();
    // Moving the pointer below does not move the evaluation itself, so this reference stays good
    // while the controller keeps it.
    const Machine041MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine041GameController>(std::move(evaluation));
    controller.Scatters = math.symbols("SUN MOON");
    controller.SoundsWin = {{"win_big", 20}, {"win_medium", 5}, {"win_small", 0, false}};
    controller.PopUpDuration = 1.5F;
    controller.HushesMusic = true;
    dressMachine(controller, look);
    controller.FreeSpinsAwardLabel = addMultiplierSign(machine, look.Main);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine041
