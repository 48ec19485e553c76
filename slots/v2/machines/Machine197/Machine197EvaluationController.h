#pragma once
#include "slots/v2/engine/evaluation/FreeSpins.h"
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/machines/Machine197/Machine197MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine197 {

using Machine197EvaluationData = FreeSpinsEvaluationData;

// Runs the free spins.
class Machine197EvaluationController
    : public StandardEvaluationControllerV2<Machine197EvaluationData, Machine197MathConfig> {
protected:
    void postEvaluate(Machine197EvaluationData& data) override;

private:
    FreeSpins _freeSpins{*this, {.Count = Machine197MathConfig::FREE_SPINS_COUNT}};
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine197
