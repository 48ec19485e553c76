#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/machines/Machine145/Machine145MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine145 {

// Dresses some of the losing spins as near misses.
class Machine145EvaluationController
    : public StandardEvaluationControllerV2<SlotEvaluationDataV2, Machine145MathConfig> {
protected:
    void postEvaluate(SlotEvaluationDataV2& data) override;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine145
