#pragma once
#include "slots/engine/evaluation/FreeSpins.h"

namespace Kelvra::Pyxa::Slots::Machine061 {

// 25 lines over five reels. Wilds Z on both outer reels open a board of three picks; three scatters S in a row win free
// games, whose lines pay double.
class Machine061MathConfig : public StandardMathConfig {
public:
    Machine061MathConfig();

    enum RuleSetId { LINE_RULE_SET_ID, FIELD_RULE_SET_ID, BONUS_RULE_SET_ID };
    static constexpr int PICKS = 3;
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 10};

    const Symbol Z = symbol("Z");
    const Symbol S = symbol("S");
    const WeightedValues<double> BONUS_PRIZES = weightedNumbers("25:10 15:20 10:50 5:100 4:250 3:250 2:320");
};

}  // namespace Kelvra::Pyxa::Slots::Machine061
