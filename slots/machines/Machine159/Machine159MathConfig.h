#pragma once
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine159 {

// Five lines of sevens, bars and dollars. Two kinds of wilds stand in for them and multiply, and pay on their own.
class Machine159MathConfig : public StandardMathConfig {
public:
    Machine159MathConfig();

    const Symbol WILD5X = symbol("WILD5X");
    const Symbol WILD2X = symbol("WILD2X");
};

}  // namespace Kelvra::Pyxa::Slots::Machine159
