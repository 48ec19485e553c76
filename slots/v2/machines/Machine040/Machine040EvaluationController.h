#pragma once
#include "slots/v2/machines/Machine040/Machine040MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine040 {

// Draws which reel is wild in each free spin.
class Machine040EvaluationController : public FreeSpinsEvaluationControllerV2<Machine040MathConfig> {
protected:
    void preEvaluate(FreeSpinsEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine040
