#pragma once
#include "slots/v2/machines/Machine147/Machine147MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine147 {

// Holds the fourth reel back while it may bring the third scatter.
class Machine147EvaluationController : public FreeSpinsEvaluationControllerV2<Machine147MathConfig> {
protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine147
