#include "slots/v2/machines/Machine147/Machine147EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine147 {

void Machine147EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    const auto& reels = data.ReelsData();
    reels[3]->Anticipation = reels[1]->shows(MathConfig.S) && reels[2]->shows(MathConfig.S);
    FreeSpinsEvaluationControllerV2::postEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine147EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine147
