#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/engine/evaluation/WheelEvaluationData.h"
#include "slots/v2/machines/Machine044/Machine044MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine044 {

// Turns the wheel, and makes sure that each new player gets to know it.
class Machine044EvaluationController
    : public StandardEvaluationControllerV2<WheelEvaluationData, Machine044MathConfig> {
public:
    std::int32_t SpinCount = 0;  // that the player has made here, on all visits

    // Testers fix what the wheel pays, "200". With "rnd" chance has it again.
    void activateCheat(std::string_view factor) override;

protected:
    void preEvaluate(WheelEvaluationData& data) override;
    int determineReelStop(const SlotReelV2& reel) override;
    void postEvaluate(WheelEvaluationData& data) override;

private:
    void spinWheel(WheelEvaluationData& data);

    int _fixedWedge = -1;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine044
