#pragma once
#include "slots/engine/evaluation/PickBonusEvaluationController.h"
#include "slots/machines/Machine061/Machine061MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine061 {

// Doubles the wins of free games. Boards may open in them, too.
class Machine061EvaluationController : public PickBonusEvaluationController<Machine061MathConfig> {
protected:
    void postEvaluate(PickBonusEvaluationData& data) override;

private:
    FreeSpins _freeSpins{*this, Machine061MathConfig::FREE_SPINS};
};

}  // namespace Kelvra::Pyxa::Slots::Machine061
