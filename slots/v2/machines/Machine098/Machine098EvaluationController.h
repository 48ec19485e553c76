#pragma once
#include "slots/v2/engine/evaluation/PickBonusEvaluationControllerV2.h"
#include "slots/v2/machines/Machine098/Machine098MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine098 {

// Runs the free games. Fruits may be won in them, too.
class Machine098EvaluationController : public PickBonusEvaluationControllerV2<Machine098MathConfig> {
protected:
    void postEvaluate(PickBonusEvaluationData& data) override;

private:
    FreeSpins _freeSpins{*this, Machine098MathConfig::FREE_SPINS};
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine098
