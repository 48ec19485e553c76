#pragma once
#include "slots/v2/engine/evaluation/FreeSpinsEvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine102 {

// Five lines of sevens and bars. One BONUS wins free spins; the first pays once, the fifth five times.
class Machine102MathConfig : public StandardMathConfigV2 {
public:
    Machine102MathConfig();

    enum ContextId { BASE_GAME_CONTEXT_ID, BONUS_GAME_CONTEXT_ID };
    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 5, .FreeContext = BONUS_GAME_CONTEXT_ID};
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine102
