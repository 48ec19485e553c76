/*
 * Puts the machine together: the evaluation with its math, then the controller that takes it over,
 * and last the look, once the controller has its settings.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine063/Machine063EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine063 {

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine063EvaluationController>();
    // Taken before the move below, which empties the pointer. The object itself stays where it is,
    // so the reference holds as long as the controller keeps it.
    const Machine063MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<FreeSpinsGameController>(std::move(evaluation));
    controller.Scatters = {math.S};
    // Reels count from 0: S first appears on the second strip.
    controller.FirstScatterReel = 1;
    controller.Wilds = {math.Z};
    controller.TriggerRuleSet = Machine063MathConfig::FIELD_RULE_SET_ID;
    controller.SoundsWin = {{"win_big", 10, false}, {"win_medium", 5, false}, {"win_small", 0, false}};
    controller.SoundsFGLanding = {{}, "scatter_landing_1", "scatter_landing_2", "scatter_landing_3"};
    controller.WinController = machine.add<WaysWinController>();
    controller.HushesMusic = true;
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine063
