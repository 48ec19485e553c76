#pragma once
#include "slots/v2/engine/math/StandardMathConfigV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine228 {

// Five lines of hearts and bars. A WHEEL anywhere turns up to three wheels, each of which pays more than the last.
class Machine228MathConfig : public StandardMathConfigV2 {
public:
    Machine228MathConfig();

    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID };

    static constexpr double NEXT_WHEEL = -1;  // on a wedge that pays nothing yet

    const Symbol WHEEL = symbol("WHEEL");
    const std::vector<WeightedValues<double>> WHEELS;  // in multiples of the bet, clockwise
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine228
