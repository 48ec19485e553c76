#pragma once
#include "slots/v2/engine/math/StandardMathConfigV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine143 {

// Nine lines of sevens, bars and cherries. Each reel carries a stack of money with a wild in its middle; money pays
// wherever it shows.
class Machine143MathConfig : public StandardMathConfigV2 {
public:
    Machine143MathConfig();

    enum RuleSetId { LINES_RULE_SET_ID, FIELDS_RULE_SET_ID };

    const Symbol WILD = symbol("WILD");
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine143
