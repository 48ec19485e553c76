/*
 * Puts the controller and evaluation of the game on the scene object, with win sounds listed from
 * the highest threshold down to 0, and then dresses it.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine136/Machine136MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine136 {

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<FreeSpinsGameController>(std::make_unique<Machine136EvaluationController>());
    controller.SoundsWin = {
        {"win_super", 100, false}, {"win_big", 50, false}, {"win_medium", 15, false}, {"win_small", 0, false}};
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine136
