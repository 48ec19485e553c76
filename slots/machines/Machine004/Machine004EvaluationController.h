#pragma once
#include "slots/machines/Machine004/Machine004MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine004 {

// Multiplies the wins of free spins.
class Machine004EvaluationController : public FreeSpinsEvaluationController<Machine004MathConfig> {
public:
    // Testers fix the multiplier of all free spins, such as "3"; "rnd" has it drawn again.
    void activateCheat(std::string_view multiplier) override;

protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override;

private:
    int _multiplierIndex = -1;
};

}  // namespace Kelvra::Pyxa::Slots::Machine004
