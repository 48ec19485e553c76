#pragma once
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine143 {

// Nine lines of sevens, bars and cherries. Each reel carries a stack of money with a wild in its middle; money pays
// wherever it shows.
class Machine143MathConfig : public StandardMathConfig {
public:
    Machine143MathConfig();

    enum RuleSetId { LINES_RULE_SET_ID, FIELDS_RULE_SET_ID };

    const Symbol WILD = symbol("WILD");
};

}  // namespace Kelvra::Pyxa::Slots::Machine143
