/*
 * Declares the two steps in which a spin is paid and then finished, and the free spins that the
 * second step moves on.
 */
#pragma once
#include "slots/engine/evaluation/FreeSpins.h"
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine041/Machine041MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine041 {

using Machine041EvaluationData = FreeSpinsEvaluationData;

// Pays the scatters and runs the free spins.
class Machine041EvaluationController
    : public StandardEvaluationController<Machine041EvaluationData, Machine041MathConfig> {
protected:
    void evaluate(Machine041EvaluationData& data) override;
    void postEvaluate(Machine041EvaluationData& data) override;

private:
    // Bound to this controller, with 10 spins for a win of them.
    FreeSpins _freeSpins{*this, {.Count = 10}};
};

}  // namespace Kelvra::Pyxa::Slots::Machine041
