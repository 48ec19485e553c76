#pragma once
#include "slots/engine/evaluation/PickBonusEvaluationController.h"
#include "slots/machines/Machine002/Machine002MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine002 {

// Holds the third reel back when the first two show scatters.
class Machine002EvaluationController : public PickBonusEvaluationController<Machine002MathConfig> {
protected:
    void postEvaluate(PickBonusEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slots::Machine002
