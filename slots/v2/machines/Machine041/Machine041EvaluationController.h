/*
 * Declares an evaluation in two steps: evaluate collects the winning rules, and postEvaluate reads
 * them to decide about free spins, so the order matters.
 */
#pragma once
#include "slots/v2/engine/evaluation/FreeSpins.h"
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/machines/Machine041/Machine041MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine041 {

using Machine041EvaluationData = FreeSpinsEvaluationData;

// Pays the scatters and runs the free spins.
class Machine041EvaluationController
    : public StandardEvaluationControllerV2<Machine041EvaluationData, Machine041MathConfig> {
protected:
    void evaluate(Machine041EvaluationData& data) override;
    void postEvaluate(Machine041EvaluationData& data) override;

private:
    // Only the count is given; the other settings keep their defaults.
    FreeSpins _freeSpins{*this, {.Count = 10}};
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine041
