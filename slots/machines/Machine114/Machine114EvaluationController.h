/*
 * Declares an evaluation that adds free spins and a wheel to the standard steps by overriding the
 * last of them.
 */
#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/engine/evaluation/WheelEvaluationData.h"
#include "slots/machines/Machine114/Machine114MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine114 {

// Runs the free spins and turns the wheel.
class Machine114EvaluationController
    : public StandardEvaluationController<WheelEvaluationData, Machine114MathConfig> {
protected:
    void postEvaluate(WheelEvaluationData& data) override;

private:
    // A win gives 10 spins, evaluated in the bonus context.
    FreeSpins _freeSpins{*this, {.Count = 10, .FreeContext = Machine114MathConfig::BONUS_GAME_CONTEXT_ID}};
};

}  // namespace Kelvra::Pyxa::Slots::Machine114
