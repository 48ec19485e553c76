#pragma once
#include "slots/v2/engine/evaluation/TeaserReelStops.h"
#include "slots/v2/engine/math/StandardMathConfigV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine044 {

// One line of sevens and bars. Wilds stand in for all of them and pay the win as often as their numbers add up to. A
// WHEEL on the line turns the wheel.
class Machine044MathConfig : public StandardMathConfigV2 {
public:
    Machine044MathConfig();

    enum RuleSetId { LINES_RULE_SET_ID, BONUS_RULE_SET_ID };

    const Symbol WHEEL = symbol("WHEEL");
    const WeightedValues<double> WHEEL_VALUES;  // in multiples of the bet, clockwise
    TeaserReelStops TeaserStops;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine044
