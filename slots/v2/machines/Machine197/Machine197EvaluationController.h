#pragma once
#include "slots/v2/machines/Machine197/Machine197MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine197 {

// Holds each reel back that may bring the third scatter.
class Machine197EvaluationController : public FreeSpinsEvaluationControllerV2<Machine197MathConfig> {
protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine197
