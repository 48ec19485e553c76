#pragma once
#include "slots/engine/evaluation/PickBonusEvaluationController.h"
#include "slots/machines/Machine098/Machine098MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine098 {

// Runs the free games. Fruits may be won in them, too.
class Machine098EvaluationController : public PickBonusEvaluationController<Machine098MathConfig> {
protected:
    void postEvaluate(PickBonusEvaluationData& data) override;

private:
    FreeSpins _freeSpins{*this, Machine098MathConfig::FREE_SPINS};
};

}  // namespace Kelvra::Pyxa::Slots::Machine098
