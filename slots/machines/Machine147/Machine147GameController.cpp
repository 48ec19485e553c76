/*
 * Decides when landing scatters are heard and when the wins wait, and assembles the game on a
 * scene object from its math, its controller and its look.
 */
#include "slots/machines/Machine147/Machine147GameController.h"

#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine147/Machine147EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine147 {

bool Machine147GameController::isLandingHeard(std::size_t reel) const {
    // After a forced stop only a first landing is still heard.
    return isFirstLanding(reel) || !CurrentReelsGroupController->IsForceStop();
}

bool Machine147GameController::isLandingWaitedFor() const {
    return hasAnyLanded() || showsWild();
}

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine147EvaluationController>();
    // The reference survives the move on the next line, since moving a unique_ptr passes on
    // ownership and leaves the object in place.
    const Machine147MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine147GameController>(std::move(evaluation));
    controller.Scatters = {math.S};
    // Reels count from 0, so this is the second reel, the first whose strips carry S.
    controller.FirstScatterReel = 1;
    controller.Wilds = {math.Z};
    controller.TriggerRuleSet = Machine147MathConfig::FIELD_RULE_SET_ID;
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine147
