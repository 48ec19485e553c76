#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/engine/evaluation/WheelEvaluationData.h"
#include "slots/machines/Machine230/Machine230MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine230 {

// Turns the wheel, and dresses some losing spins as near misses.
class Machine230EvaluationController
    : public StandardEvaluationController<WheelEvaluationData, Machine230MathConfig> {
public:
    // Where testers want the wheel to stop when it turns next.
    void setGaffingStopBonus(int stop) { _gaffingStopBonus = stop; }

protected:
    void postEvaluate(WheelEvaluationData& data) override;

private:
    void spinWheel(WheelEvaluationData& data);

    std::optional<int> _gaffingStopBonus;
};

}  // namespace Kelvra::Pyxa::Slots::Machine230
