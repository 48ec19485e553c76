#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine198/Machine198MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine198 {

using Machine198EvaluationData = FreeSpinsEvaluationData;

// Multiplies the wins with wilds and those of free spins, and runs the free spins.
class Machine198EvaluationController
    : public StandardEvaluationController<Machine198EvaluationData, Machine198MathConfig> {
protected:
    void postEvaluate(Machine198EvaluationData& data) override;

private:
    FreeSpins _freeSpins{*this, Machine198MathConfig::FREE_SPINS};
};

}  // namespace Kelvra::Pyxa::Slots::Machine198
