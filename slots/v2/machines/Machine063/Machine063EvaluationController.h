#pragma once
#include "slots/v2/machines/Machine063/Machine063MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine063 {

// The last reel that shows scatters turns longer when it decides about the free spins.
class Machine063EvaluationController : public FreeSpinsEvaluationControllerV2<Machine063MathConfig> {
protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine063
