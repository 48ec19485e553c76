/*
 * Builds the machine in the scene and decides which scatter landings are heard, by the chance left
 * for three and by forced stops.
 */
#include "slots/machines/Machine198/Machine198GameController.h"

#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine198/Machine198EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine198 {

std::vector<bool> Machine198GameController::GetFGLandingSoundMask() const {
    std::vector<bool> mask(5);
    for (std::size_t reel = 0; reel < 5; reel++) {
        const auto earlier = static_cast<std::size_t>(std::ranges::count(mask, true));
        // This scatter, the earlier ones and the 4 - reel reels still to come must reach three,
        // which comes down to this test. Reels 0 to 2 pass with none before them, reel 3 needs one
        // and reel 4 needs two.
        mask[reel] = showsScatter(reel) && earlier + 2 >= reel;
    }
    return mask;
}

bool Machine198GameController::isLandingHeard(std::size_t reel) const {
    // After a forced stop only the first landing is heard, so that reels stopping together do not
    // repeat it.
    return isFirstLanding(reel) || !CurrentReelsGroupController->IsForceStop();
}

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine198EvaluationController>();
    const Machine198MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine198GameController>(std::move(evaluation));
    controller.Scatters = {math.S};
    controller.Wilds = {math.Z};
    controller.TriggerRuleSet = Machine198MathConfig::FIELD_RULE_SET_ID;
    controller.SoundsWin = {
        {"win_super", 15, false}, {"win_big", 10, false}, {"win_medium", 4, false}, {"win_small", 0, false}};
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine198
