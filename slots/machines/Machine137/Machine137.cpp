/*
 * Joins the controller of Machine080 to an evaluation that draws the wild, and offers that draw to
 * testers.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine080/Machine080GameController.h"
#include "slots/machines/Machine137/Machine137EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine137 {

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine137EvaluationController>();
    const Machine137MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine080::Machine080GameController>(std::move(evaluation));
    controller.SoundsWin = {{"win_big", 8, false}, {"win_medium", 4, false}, {"win_small", 0, false}};
    // The entry rnd is not the name of a wild, so choosing it brings the draw back after a wild
    // was fixed.
    controller.FeatureCheats = {"rnd"};
    for (Symbol wild : math.WILDS.Values) controller.FeatureCheats.push_back(wild->Name);
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine137
