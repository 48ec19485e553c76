#pragma once
#include <array>

#include "slots/v2/engine/math/StandardMathConfigV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine161 {

// Twenty lines of sevens and bars. Each win in a row multiplies the next one more.
class Machine161MathConfig : public StandardMathConfigV2 {
public:
    Machine161MathConfig();

    static constexpr std::array MULTIPLIERS{1, 2, 5, 10, 25};
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine161
