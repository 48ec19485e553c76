/*
 * Builds the machine in the scene and settles which scatter landings are greeted, from the symbols
 * shown and from whether the player forced the stop.
 */
#include "slots/machines/Machine197/Machine197GameController.h"

#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine197/Machine197EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine197 {

std::vector<bool> Machine197GameController::GetFGLandingSoundMask() const {
    std::vector<bool> mask(5);
    for (std::size_t reel = 0; reel < 3; reel++) mask[reel] = showsScatter(reel);
    // Needs a scatter on one of the first three reels: S on reels 0, 3 and 4 marks all three, S on
    // 3 and 4 alone marks none.
    mask[3] = showsScatter(3) && std::ranges::count(mask, true) > 0;
    mask[4] = showsScatter(4) && mask[3];
    return mask;
}

void Machine197GameController::onReelSpinStop(SlotReelController& reel) {
    if (CurrentReelsGroupController->IsForceStop()) {
        SlotGameController::PlayReelStopSound(reel);
    } else {
        FreeSpinsGameController::onReelSpinStop(reel);
    }
}

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine197EvaluationController>();
    // Points into the heap object, which stays in place when the unique_ptr is moved, so math.S
    // can still be read below as long as the controller keeps it.
    const Machine197MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine197GameController>(std::move(evaluation));
    controller.Scatters = {math.S};
    controller.TriggerRuleSet = Machine197MathConfig::FIELD_RULE_SET_ID;
    controller.SoundsWin = {
        {"win_super", 15, false}, {"win_big", 10, false}, {"win_medium", 4, false}, {"win_small", 0, false}};
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine197
