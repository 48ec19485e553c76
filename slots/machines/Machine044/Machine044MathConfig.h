#pragma once
#include "slots/engine/evaluation/TeaserReelStops.h"
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine044 {

// One line of sevens and bars. Wilds stand in for all of them and pay the win as often as their numbers add up to. A
// WHEEL on the line turns the wheel.
class Machine044MathConfig : public StandardMathConfig {
public:
    Machine044MathConfig();

    enum RuleSetId { LINES_RULE_SET_ID, BONUS_RULE_SET_ID };

    const Symbol WHEEL = symbol("WHEEL");
    const WeightedValues<double> WHEEL_VALUES;  // in multiples of the bet, clockwise
    TeaserReelStops TeaserStops;
};

}  // namespace Kelvra::Pyxa::Slots::Machine044
