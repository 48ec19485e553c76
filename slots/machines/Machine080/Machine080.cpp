/*
 * Builds the machine from its controller and evaluation, sets the win sounds with thresholds from
 * 80 down to 0, and then has dressMachine apply the look.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine080/Machine080GameController.h"
#include "slots/machines/Machine080/Machine080MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine080 {

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<Machine080GameController>(std::make_unique<Machine080EvaluationController>());
    controller.SoundsWin = {
        {"win_super", 80, false}, {"win_big", 40, false}, {"win_medium", 10, false}, {"win_small", 0, false}};
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine080
