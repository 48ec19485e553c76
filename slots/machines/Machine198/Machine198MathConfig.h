#pragma once
#include "slots/engine/evaluation/FreeSpins.h"

namespace Kelvra::Pyxa::Slots::Machine198 {

// 25 lines of animals over five reels. Wins with a wild Z are doubled; three scatters S win free games, which pay
// threefold.
class Machine198MathConfig : public StandardMathConfig {
public:
    Machine198MathConfig();

    static constexpr int BASE_CONTEXT_ID = 0;
    enum RuleSetId { LINE_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 10};

    const Symbol Z = symbol("Z");
    const Symbol S = symbol("S");
};

}  // namespace Kelvra::Pyxa::Slots::Machine198
