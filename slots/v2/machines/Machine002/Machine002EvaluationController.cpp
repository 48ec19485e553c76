#include "slots/v2/machines/Machine002/Machine002EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine002 {

void Machine002EvaluationController::postEvaluate(PickBonusEvaluationData& data) {
    const auto& reels = data.ReelsData();
    reels[2]->Anticipation = reels[0]->shows(MathConfig.S) && reels[1]->shows(MathConfig.S);
    PickBonusEvaluationControllerV2::postEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine002EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine002
