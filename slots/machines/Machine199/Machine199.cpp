/*
 * Builds the wheel machine in the scene, with a label for each value the evaluation can draw.
 */
#include "engine/base/Format.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/WheelGameController.h"
#include "slots/machines/Machine199/Machine199EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine199 {

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine199EvaluationController>();
    std::vector<std::string> wedges;
    // Read before the move below, which leaves evaluation empty. The labels keep the order of
    // WHEEL.Values, as a drawn wedge is known by its index there.
    for (double factor : evaluation->MathConfig.WHEEL.Values) wedges.push_back("×" + numberText(factor));
    auto& controller = machine.add<WheelGameController>(std::move(evaluation));
    controller.TriggerRuleSet = Machine199MathConfig::BONUS_RULE_SET_ID;
    dressMachine(controller, look);
    controller.Place = addWheelPlace(machine, std::move(wedges), look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine199
