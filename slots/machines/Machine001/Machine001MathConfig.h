#pragma once
#include "slots/engine/evaluation/FreeSpins.h"

namespace Kelvra::Pyxa::Slots::Machine001 {

// 25 lines over five reels. The wild Z expands over its reel; scatters S on adjacent reels from the first on pay and
// win free games, whose pays are doubled.
class Machine001MathConfig : public StandardMathConfig {
public:
    Machine001MathConfig();

    enum ContextId { BG_CONTEXT_ID, FG_CONTEXT_ID };
    enum RuleSetId { BgLine, BgScatter, FgLine, FgScatter, BonusTrigger, Anticipation };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 10, .FreeContext = FG_CONTEXT_ID};

    const Symbol Z = symbol("Z");
    const Symbol S = symbol("S");
};

}  // namespace Kelvra::Pyxa::Slots::Machine001
