#pragma once
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine146 {

// Five lines of sevens and bars. Now and then a spin is played on reels that are crowded with wilds.
class Machine146MathConfig : public StandardMathConfig {
public:
    Machine146MathConfig();

    enum ContextId { BASE_CONTEXT_ID, WILD_CONTEXT_ID };
    static constexpr double WILD_REELS_PROBABILITY = 0.034;
};

}  // namespace Kelvra::Pyxa::Slots::Machine146
