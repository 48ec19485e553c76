/*
 * Extends the standard evaluation with WheelEvaluationData, so that the wheel is drawn and paid
 * within the same evaluation as the spin that won it.
 */
#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/engine/evaluation/WheelEvaluationData.h"
#include "slots/machines/Machine199/Machine199MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine199 {

// Turns the wheel.
class Machine199EvaluationController
    : public StandardEvaluationController<WheelEvaluationData, Machine199MathConfig> {
protected:
    void postEvaluate(WheelEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slots::Machine199
