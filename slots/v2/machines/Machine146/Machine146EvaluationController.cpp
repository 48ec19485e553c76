/*
 * Picks the context of each spin by chance or by cheat, then marks all reels for anticipation if
 * it is the wild one.
 */
#include "slots/v2/machines/Machine146/Machine146EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine146 {

void Machine146EvaluationController::preEvaluate(SlotEvaluationDataV2& data) {
    // Drawn even while the cheat is on, so the cheat does not change how many random numbers are
    // used.
    const bool isDrawn = Randomizer.real() < Machine146MathConfig::WILD_REELS_PROBABILITY;
    MathConfig.ActivateContext(isDrawn || _isDebugWildReels ? Machine146MathConfig::WILD_CONTEXT_ID
                                                            : Machine146MathConfig::BASE_CONTEXT_ID);
    // Runs after the context is chosen, so that it already works with it.
    StandardEvaluationControllerV2::preEvaluate(data);
    for (const auto& reel : data.ReelsData()) reel->Anticipation = IsWild();
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine146EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine146
