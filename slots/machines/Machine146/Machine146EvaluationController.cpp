/*
 * Chooses the strips for each spin before the standard preparation runs.
 */
#include "slots/machines/Machine146/Machine146EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine146 {

void Machine146EvaluationController::preEvaluate(SlotEvaluationData& data) {
    // Drawn anew for each spin, so the base strips return without a separate reset.
    const bool isDrawn = Randomizer.real() < Machine146MathConfig::WILD_REELS_PROBABILITY;
    MathConfig.ActivateContext(isDrawn || _isDebugWildReels ? Machine146MathConfig::WILD_CONTEXT_ID
                                                            : Machine146MathConfig::BASE_CONTEXT_ID);
    // Follows the choice of context, so that the base class works with the chosen strips.
    StandardEvaluationController::preEvaluate(data);
    for (const auto& reel : data.ReelsData()) reel->Anticipation = IsWild();
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine146EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine146
