#pragma once
#include "slots/machines/Machine147/Machine147MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine147 {

// Holds the fourth reel back while it may bring the third scatter.
class Machine147EvaluationController : public FreeSpinsEvaluationController<Machine147MathConfig> {
protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slots::Machine147
