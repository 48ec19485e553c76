/*
 * Puts the machine together from the common free spins controller, its own evaluation and a win
 * controller that shows ways. The settings are made before dressMachine receives the controller.
 */
#include "slots/v2/engine/dress/MachineDress.h"
#include "slots/v2/machines/Machine063/Machine063EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine063 {

void build(SceneObject& machine, const SlotThinConfigAssetV2& look) {
    auto evaluation = std::make_unique<Machine063EvaluationController>();
    // The evaluation stays where it is when its pointer is moved into the controller, so the
    // symbols can still be read through this reference.
    const Machine063MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<FreeSpinsGameController>(std::move(evaluation));
    controller.Scatters = {math.S};
    controller.FirstScatterReel = 1;
    controller.Wilds = {math.Z};
    controller.TriggerRuleSet = Machine063MathConfig::FIELD_RULE_SET_ID;
    controller.SoundsWin = {{"win_big", 10, false}, {"win_medium", 5, false}, {"win_small", 0, false}};
    controller.SoundsFGLanding = {{}, "scatter_landing_1", "scatter_landing_2", "scatter_landing_3"};
    controller.WinController = machine.add<WaysWinControllerV2>();
    controller.HushesMusic = true;
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine063
