#pragma once
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine002 {

// 25 lines over five reels. Scatters S on the first three reels pay and open a board of three picks.
class Machine002MathConfig : public StandardMathConfig {
public:
    Machine002MathConfig();

    enum RuleSetId { LINE_RULE_SET_ID, BONUS_RULE_SET_ID };
    static constexpr int PICKS = 3;

    const Symbol Z = symbol("Z");
    const Symbol S = symbol("S");
    const WeightedValues<double> BONUS_PRIZES =
        weightedNumbers("50:20 25:30 20:50 10:170 8:170 6:180 5:170 4:50 2:160");
};

}  // namespace Kelvra::Pyxa::Slots::Machine002
