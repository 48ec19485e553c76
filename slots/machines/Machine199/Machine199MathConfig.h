#pragma once
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine199 {

// One line of sevens and bars. Two or three cherries pay wherever they stand, and a WHEEL on the line turns the wheel.
class Machine199MathConfig : public StandardMathConfig {
public:
    Machine199MathConfig();

    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID, BONUS_RULE_SET_ID };

    const WeightedValues<double> WHEEL;  // in multiples of the bet, clockwise
};

}  // namespace Kelvra::Pyxa::Slots::Machine199
