#pragma once
#include "slots/v2/engine/evaluation/PickBonusEvaluationControllerV2.h"
#include "slots/v2/machines/Machine061/Machine061MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine061 {

// Doubles the wins of free games. Boards may open in them, too.
class Machine061EvaluationController : public PickBonusEvaluationControllerV2<Machine061MathConfig> {
protected:
    void postEvaluate(PickBonusEvaluationData& data) override;

private:
    FreeSpins _freeSpins{*this, Machine061MathConfig::FREE_SPINS};
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine061
