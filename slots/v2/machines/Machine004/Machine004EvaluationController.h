#pragma once
#include "slots/v2/engine/evaluation/FreeSpins.h"
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/machines/Machine004/Machine004MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine004 {

using Machine004EvaluationData = FreeSpinsEvaluationData;

// Runs the free spins and multiplies their wins.
class Machine004EvaluationController
    : public StandardEvaluationControllerV2<Machine004EvaluationData, Machine004MathConfig> {
public:
    // Testers fix the multiplier of all free spins, such as "3"; "rnd" has it drawn again.
    void activateCheat(std::string_view multiplier) override;

protected:
    void postEvaluate(Machine004EvaluationData& data) override;

private:
    FreeSpins _freeSpins{*this,
                         {.Count = Machine004MathConfig::FREE_SPINS_COUNT,
                          .BaseContext = Machine004MathConfig::BASE_GAME_CONTEXT_ID,
                          .FreeContext = Machine004MathConfig::BONUS_GAME_CONTEXT_ID}};
    int _multiplierIndex = -1;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine004
