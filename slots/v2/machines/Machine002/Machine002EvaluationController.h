#pragma once
#include "slots/v2/engine/evaluation/PickBonusEvaluationControllerV2.h"
#include "slots/v2/machines/Machine002/Machine002MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine002 {

// Holds the third reel back when the first two show scatters.
class Machine002EvaluationController : public PickBonusEvaluationControllerV2<Machine002MathConfig> {
protected:
    void postEvaluate(PickBonusEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine002
