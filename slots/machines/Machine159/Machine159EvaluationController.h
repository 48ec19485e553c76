#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine159/Machine159MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine159 {

// Multiplies the wins that wilds help to complete. Wins of wilds alone stay as they are.
class Machine159EvaluationController
    : public StandardEvaluationController<SlotEvaluationData, Machine159MathConfig> {
protected:
    void postEvaluate(SlotEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slots::Machine159
