#pragma once
#include "slots/machines/Machine102/Machine102MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine102 {

// Multiplies the wins of free spins, each more than the one before.
class Machine102EvaluationController : public FreeSpinsEvaluationController<Machine102MathConfig> {
protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override;

private:
    int _winMultiplier = 1;  // of the next free spin
};

}  // namespace Kelvra::Pyxa::Slots::Machine102
