#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/engine/evaluation/WheelEvaluationData.h"
#include "slots/v2/machines/Machine230/Machine230MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine230 {

// Turns the wheel, and dresses some losing spins as near misses.
class Machine230EvaluationController
    : public StandardEvaluationControllerV2<WheelEvaluationData, Machine230MathConfig> {
public:
    // Where testers want the wheel to stop when it turns next.
    void setGaffingStopBonus(int stop) { _gaffingStopBonus = stop; }

protected:
    void postEvaluate(WheelEvaluationData& data) override;

private:
    void spinWheel(WheelEvaluationData& data);

    std::optional<int> _gaffingStopBonus;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine230
