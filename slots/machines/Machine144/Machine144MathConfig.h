#pragma once
#include "slots/engine/evaluation/FreeSpinsEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine144 {

// Five lines of sevens and stars. The wild of the middle reel wins free spins, in which that whole reel is wild.
class Machine144MathConfig : public StandardMathConfig {
public:
    Machine144MathConfig();

    enum ContextId { BASE_CONTEXT_ID, BONUS_CONTEXT_ID };
    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 5, .FreeContext = BONUS_CONTEXT_ID};
};

using Machine144EvaluationController = FreeSpinsEvaluationController<Machine144MathConfig>;

}  // namespace Kelvra::Pyxa::Slots::Machine144
