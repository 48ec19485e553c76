#pragma once
#include "slots/engine/evaluation/FreeSpinsEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine147 {

// 50 lines over five reels of four rows. A scatter S on each of the three middle reels wins free games, whose reels
// carry more wilds.
class Machine147MathConfig : public StandardMathConfig {
public:
    Machine147MathConfig();

    enum ContextId { BASE_CONTEXT_ID, FG_CONTEXT_ID };
    enum RuleSetId { LINE_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 6, .FreeContext = FG_CONTEXT_ID};

    const Symbol Z = symbol("Z");
    const Symbol S = symbol("S");
};

}  // namespace Kelvra::Pyxa::Slots::Machine147
