#pragma once
#include "slots/v2/machines/Machine102/Machine102MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine102 {

// Multiplies the wins of free spins, each more than the one before.
class Machine102EvaluationController : public FreeSpinsEvaluationControllerV2<Machine102MathConfig> {
protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override;

private:
    int _winMultiplier = 1;  // of the next free spin
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine102
