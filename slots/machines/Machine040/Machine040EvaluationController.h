#pragma once
#include "slots/machines/Machine040/Machine040MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine040 {

// Draws which reel is wild in each free spin.
class Machine040EvaluationController : public FreeSpinsEvaluationController<Machine040MathConfig> {
protected:
    void preEvaluate(FreeSpinsEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slots::Machine040
