/*
 * Builds the machine from the shared free-spins game controller and its own evaluation, with its
 * own win sounds.
 */
#include "slots/v2/engine/dress/MachineDress.h"
#include "slots/v2/machines/Machine160/Machine160MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine160 {

using namespace Framework;

void build(SceneObject& machine, const SlotThinConfigAssetV2& look) {
    auto& controller = machine.add<FreeSpinsGameController>(std::make_unique<Machine160EvaluationController>());
    // Replaces the whole list instead of adding to it. The entries run from the highest number
    // down to 0.
    controller.SoundsWin = {
        {"win_super", 15, false}, {"win_big", 4, false}, {"win_medium", 2, false}, {"win_small", 0, false}};
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine160
