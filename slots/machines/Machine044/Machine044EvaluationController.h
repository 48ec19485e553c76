#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/engine/evaluation/WheelEvaluationData.h"
#include "slots/machines/Machine044/Machine044MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine044 {

// Turns the wheel, and makes sure that each new player gets to know it.
class Machine044EvaluationController
    : public StandardEvaluationController<WheelEvaluationData, Machine044MathConfig> {
public:
    std::int32_t SpinCount = 0;  // that the player has made here, on all visits

    // Testers fix what the wheel pays, "200". With "rnd" chance has it again.
    void activateCheat(std::string_view factor) override;

protected:
    void preEvaluate(WheelEvaluationData& data) override;
    int determineReelStop(const SlotReel& reel) override;
    void postEvaluate(WheelEvaluationData& data) override;

private:
    void spinWheel(WheelEvaluationData& data);

    int _fixedWedge = -1;
};

}  // namespace Kelvra::Pyxa::Slots::Machine044
