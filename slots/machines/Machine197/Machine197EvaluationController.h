#pragma once
#include "slots/machines/Machine197/Machine197MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine197 {

// Holds each reel back that may bring the third scatter.
class Machine197EvaluationController : public FreeSpinsEvaluationController<Machine197MathConfig> {
protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slots::Machine197
