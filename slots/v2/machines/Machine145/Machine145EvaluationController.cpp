/*
 * Finishes the standard evaluation and then passes the spin to TeaserStops, together with the
 * controller's own Randomizer.
 */
#include "slots/v2/machines/Machine145/Machine145EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine145 {

void Machine145EvaluationController::postEvaluate(SlotEvaluationDataV2& data) {
    StandardEvaluationControllerV2::postEvaluate(data);
    // Comes last, so it works on the spin as the base step left it.
    MathConfig.TeaserStops.tease(data, Randomizer);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine145EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine145
