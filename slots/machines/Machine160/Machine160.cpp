/*
 * Builds the game controller with its evaluation, sets its win sounds from the highest threshold
 * down to 0, and dresses it with the given look.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine160/Machine160MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine160 {


void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<FreeSpinsGameController>(std::make_unique<Machine160EvaluationController>());
    controller.SoundsWin = {
        {"win_super", 15, false}, {"win_big", 4, false}, {"win_medium", 2, false}, {"win_small", 0, false}};
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine160
