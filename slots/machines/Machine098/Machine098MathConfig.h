#pragma once
#include "slots/engine/evaluation/FreeSpins.h"

namespace Kelvra::Pyxa::Slots::Machine098 {

// 25 lines over five reels. Wilds Z on both outer reels win a fruit, which the player uncovers on a board; three
// scatters S in a row win free games on reels with more wilds.
class Machine098MathConfig : public StandardMathConfig {
public:
    Machine098MathConfig();

    enum ContextId { BASE_CONTEXT_ID, BONUS_CONTEXT_ID };
    enum RuleSetId { LINE_RULE_SET_ID, FIELD_RULE_SET_ID, BONUS_RULE_SET_ID };
    static constexpr int PICKS = 1;
    static constexpr FreeSpins::Rules FREE_SPINS{
        .Count = 10, .BaseContext = BASE_CONTEXT_ID, .FreeContext = BONUS_CONTEXT_ID};

    const Symbol Z = symbol("Z");
    const Symbol S = symbol("S");
    const WeightedValues<double> BONUS_PRIZES =
        weightedNumbers("25:100 15:200 10:300 5:250 3:100 2:50");  // of the fruits
};

}  // namespace Kelvra::Pyxa::Slots::Machine098
