#pragma once
#include <array>

#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine161 {

// Twenty lines of sevens and bars. Each win in a row multiplies the next one more.
class Machine161MathConfig : public StandardMathConfig {
public:
    Machine161MathConfig();

    static constexpr std::array MULTIPLIERS{1, 2, 5, 10, 25};
};

}  // namespace Kelvra::Pyxa::Slots::Machine161
