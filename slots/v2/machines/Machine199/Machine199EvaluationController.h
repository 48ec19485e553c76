/*
 * Declares an evaluation controller that follows the standard evaluation with a step of its own,
 * working on data that has room for a wheel.
 */
#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/engine/evaluation/WheelEvaluationData.h"
#include "slots/v2/machines/Machine199/Machine199MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine199 {

// Turns the wheel.
class Machine199EvaluationController
    : public StandardEvaluationControllerV2<WheelEvaluationData, Machine199MathConfig> {
protected:
    void postEvaluate(WheelEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine199
