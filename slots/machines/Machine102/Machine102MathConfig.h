#pragma once
#include "slots/engine/evaluation/FreeSpinsEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine102 {

// Five lines of sevens and bars. One BONUS wins free spins; the first pays once, the fifth five times.
class Machine102MathConfig : public StandardMathConfig {
public:
    Machine102MathConfig();

    enum ContextId { BASE_GAME_CONTEXT_ID, BONUS_GAME_CONTEXT_ID };
    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 5, .FreeContext = BONUS_GAME_CONTEXT_ID};
};

}  // namespace Kelvra::Pyxa::Slots::Machine102
