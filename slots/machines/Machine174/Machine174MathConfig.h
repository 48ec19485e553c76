#pragma once
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine174 {

// Five lines of sevens and bars. The one wild, which only the middle reel has, opens a board of three picks.
class Machine174MathConfig : public StandardMathConfig {
public:
    Machine174MathConfig();

    enum RuleSetId { LINES_RULE_SET_ID, BONUS_RULE_SET_ID };
    static constexpr int PICKS = 3;

    const Symbol WILD = symbol("WILD");
    const WeightedValues<double> BONUS_PRIZES =
        weightedNumbers("25:10 20:20 15:50 10:70 8:100 5:120 4:170 3:250 2:210");
};

}  // namespace Kelvra::Pyxa::Slots::Machine174
