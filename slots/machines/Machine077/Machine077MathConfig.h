#pragma once
#include "slots/engine/evaluation/FreeSpinsEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine077 {

// 64 ways over three reels. Three scatters S win free spins, in which two of them win more; there each wild in sight
// doubles or triples all ways.
class Machine077MathConfig : public StandardMathConfig {
public:
    Machine077MathConfig();

    enum ContextId { BASE_GAME_CONTEXT_ID, FREE_GAME_CONTEXT_ID };
    enum RuleSetId { WAYS_RULE_SET_ID, FIELD_RULE_SET_ID, BONUS_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 8, .FreeContext = FREE_GAME_CONTEXT_ID};
    static constexpr int FREE_SPINS_FOR_TWO = 3;  // scatters in a free spin

    const Symbol S = symbol("S");
    const WeightedValues<Symbol> MULT_WILDS = weightedSymbols("W2:2 W3:3");
};

}  // namespace Kelvra::Pyxa::Slots::Machine077
