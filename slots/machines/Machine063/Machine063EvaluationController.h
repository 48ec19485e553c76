#pragma once
#include "slots/machines/Machine063/Machine063MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine063 {

// The last reel that shows scatters turns longer when it decides about the free spins.
class Machine063EvaluationController : public FreeSpinsEvaluationController<Machine063MathConfig> {
protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slots::Machine063
