#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/machines/Machine159/Machine159MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine159 {

// Multiplies the wins that wilds help to complete. Wins of wilds alone stay as they are.
class Machine159EvaluationController
    : public StandardEvaluationControllerV2<SlotEvaluationDataV2, Machine159MathConfig> {
protected:
    void postEvaluate(SlotEvaluationDataV2& data) override;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine159
