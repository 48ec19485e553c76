/*
 * Picks the reels of each free spin before it is evaluated, either by weight or as a tester has
 * fixed them.
 */
#include "slots/machines/Machine173/Machine173EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine173 {

void Machine173EvaluationController::activateCheat(std::string_view medal) {
    const auto& all = Machine173MathConfig::MEDALS;
    const auto found = std::ranges::find(all, medal);
    // The place in MEDALS is also the place in REEL_SETS: "Silver" gives 1, whose value there is
    // 2, SILVER_CONTEXT_ID. A name that is not found, such as "rnd", gives -1.
    _nextReelSetIndex = found == all.end() ? -1 : static_cast<int>(found - all.begin());
}

void Machine173EvaluationController::preEvaluate(FreeSpinsEvaluationData& data) {
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) {
        // Must come before the call to the base class, so that this spin already uses the drawn
        // reels.
        MathConfig.ActivateContext(static_cast<int>(getWeightedValue(MathConfig.REEL_SETS, _nextReelSetIndex)));
    }
    FreeSpinsEvaluationController::preEvaluate(data);
}

void Machine173EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    data.anticipateThird(MathConfig.FG);
    FreeSpinsEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine173EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine173
