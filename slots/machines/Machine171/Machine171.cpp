/*
 * Builds the game in the scene: a controller takes over the evaluation, gets its win sounds, from
 * the highest threshold down, and is dressed before its reels are used.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine171/Machine171MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine171 {

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<FreeSpinsGameController>(std::make_unique<Machine171EvaluationController>());
    controller.SoundsWin = {{"win_super", 100}, {"win_big", 25}, {"win_medium", 5}, {"win_small", 0.1}};
    dressMachine(controller, look);
    keepReelsBright(*controller.ReelsGroupDefault);
}

}  // namespace Kelvra::Pyxa::Slots::Machine171
