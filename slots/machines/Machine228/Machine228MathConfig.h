#pragma once
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine228 {

// Five lines of hearts and bars. A WHEEL anywhere turns up to three wheels, each of which pays more than the last.
class Machine228MathConfig : public StandardMathConfig {
public:
    Machine228MathConfig();

    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID };

    static constexpr double NEXT_WHEEL = -1;  // on a wedge that pays nothing yet

    const Symbol WHEEL = symbol("WHEEL");
    const std::vector<WeightedValues<double>> WHEELS;  // in multiples of the bet, clockwise
};

}  // namespace Kelvra::Pyxa::Slots::Machine228
