#pragma once
#include "slots/v2/engine/evaluation/FreeSpins.h"
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/machines/Machine147/Machine147MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine147 {

using Machine147EvaluationData = FreeSpinsEvaluationData;

// Runs the free spins.
class Machine147EvaluationController
    : public StandardEvaluationControllerV2<Machine147EvaluationData, Machine147MathConfig> {
protected:
    void postEvaluate(Machine147EvaluationData& data) override;

private:
    FreeSpins _freeSpins{*this,
                         {.Count = Machine147MathConfig::FREE_SPINS_COUNT,
                          .BaseContext = Machine147MathConfig::BASE_CONTEXT_ID,
                          .FreeContext = Machine147MathConfig::FG_CONTEXT_ID}};
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine147
