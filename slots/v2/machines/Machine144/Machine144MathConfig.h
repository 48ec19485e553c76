#pragma once
#include "slots/v2/engine/evaluation/FreeSpinsEvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine144 {

// Five lines of sevens and stars. The wild of the middle reel wins free spins, in which that whole reel is wild.
class Machine144MathConfig : public StandardMathConfigV2 {
public:
    Machine144MathConfig();

    enum ContextId { BASE_CONTEXT_ID, BONUS_CONTEXT_ID };
    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 5, .FreeContext = BONUS_CONTEXT_ID};
};

using Machine144EvaluationController = FreeSpinsEvaluationControllerV2<Machine144MathConfig>;

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine144
