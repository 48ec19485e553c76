/*
 * Puts the machine together and shows a sign of the double pay while free spins last. build()
 * hands the evaluation to the game controller, dresses the machine and adds the sign at the end.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/MultiplierSign.h"
#include "slots/machines/Machine041/Machine041EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine041 {

// Tells that free spins pay double.
class Machine041GameController : public FreeSpinsGameController {
public:
    Ref<MultiplierSign> FreeSpinsAwardLabel;

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine StartFreeSpins() override {
        co_await FreeSpinsGameController::StartFreeSpins();
        // Waits until the base class has started the free spins. The 2 repeats the factor in the
        // evaluation controller and must change with it.
        FreeSpinsAwardLabel->show(2);
    }
    void FinishFreeSpins() override {
        FreeSpinsGameController::FinishFreeSpins();
        FreeSpinsAwardLabel->show(0);
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine041EvaluationController>();
    // Stays valid after the move below, which hands over the pointer and leaves the object where
    // it is.
    const Machine041MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine041GameController>(std::move(evaluation));
    controller.Scatters = math.symbols("SUN MOON");
    controller.SoundsWin = {{"win_big", 20}, {"win_medium", 5}, {"win_small", 0, false}};
    controller.PopUpDuration = 1.5F;
    controller.HushesMusic = true;
    dressMachine(controller, look);
    controller.FreeSpinsAwardLabel = addMultiplierSign(machine, look.Main);
}

}  // namespace Kelvra::Pyxa::Slots::Machine041
