#pragma once
#include "slots/engine/evaluation/FreeSpinsEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine040 {

// Five lines of sevens and bars. The wild of the middle reel wins free spins, in each of which one whole reel is wild.
class Machine040MathConfig : public StandardMathConfig {
public:
    Machine040MathConfig();

    enum ContextId { BASE_CONTEXT_ID, BONUS_1_CONTEXT_ID, BONUS_2_CONTEXT_ID, BONUS_3_CONTEXT_ID };
    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID, LINES_RULE_SET_ID_BONUS };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 6, .FreeContext = BONUS_1_CONTEXT_ID};
    const WeightedValues<double> BONUS_CONTEXT_LIST = weightedNumbers("1 2 3");

    const Symbol W1_BASE = symbol("W1_BASE");
    const Symbol W1_BONUS = symbol("W1_BONUS");
};

}  // namespace Kelvra::Pyxa::Slots::Machine040
