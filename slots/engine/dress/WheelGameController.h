#pragma once
#include "slots/engine/dress/WheelPlace.h"
#include "slots/engine/evaluation/WheelEvaluationData.h"
#include "slots/engine/game/FreeSpinsGameController.h"

namespace Kelvra::Pyxa::Slots {

// Shows the win that turns a machine's wheel, the wheel, and what it pays. The win is that of TriggerRuleSet.
class WheelGameController : public FreeSpinsGameController {
public:
    Ref<WheelPlace> Place;

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    const WheelEvaluationData& spin() const {
        return static_cast<const WheelEvaluationData&>(*CurrentEvaluationData());
    }
    virtual Routine SpinWheel();

    bool IsBonusSpin() const override { return spin().WheelIsTriggered || FreeSpinsGameController::IsBonusSpin(); }
    Routine handlePostWinAnimation() override;
    Routine HandleRoundEnd() override;
    void HandleGameBrokenOff() override;
};

}  // namespace Kelvra::Pyxa::Slots
