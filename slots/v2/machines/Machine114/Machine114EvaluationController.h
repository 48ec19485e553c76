/*
 * Declares an evaluation controller that adds free spins and a wheel to the standard evaluation,
 * hooking in after it.
 */
#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/engine/evaluation/WheelEvaluationData.h"
#include "slots/v2/machines/Machine114/Machine114MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine114 {

// Runs the free spins and turns the wheel.
class Machine114EvaluationController
    : public StandardEvaluationControllerV2<WheelEvaluationData, Machine114MathConfig> {
protected:
    void postEvaluate(WheelEvaluationData& data) override;

private:
    // Receives *this while the controller is still being constructed, when only its base is
    // complete.
    FreeSpins _freeSpins{*this, {.Count = 10, .FreeContext = Machine114MathConfig::BONUS_GAME_CONTEXT_ID}};
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine114
