#pragma once
#include "slots/v2/engine/math/StandardMathConfigV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine159 {

// Five lines of sevens, bars and dollars. Two kinds of wilds stand in for them and multiply, and pay on their own.
class Machine159MathConfig : public StandardMathConfigV2 {
public:
    Machine159MathConfig();

    const Symbol WILD5X = symbol("WILD5X");
    const Symbol WILD2X = symbol("WILD2X");
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine159
