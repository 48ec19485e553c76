#pragma once
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine114 {

// Five lines of sevens and bars. Three FG win free spins, and a SPIN anywhere turns the wheel, in free spins as well.
class Machine114MathConfig : public StandardMathConfig {
public:
    Machine114MathConfig();

    enum ContextId { BASE_GAME_CONTEXT_ID, BONUS_GAME_CONTEXT_ID };
    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID };

    const Symbol FG = symbol("FG");
    const WeightedValues<double> WHEEL = weightedNumbers("10:10 9:15 8:15 3:10 5:10 4:10 7:15 6:10 2:5");  // clockwise
};

}  // namespace Kelvra::Pyxa::Slots::Machine114
