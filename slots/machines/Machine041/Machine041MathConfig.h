#pragma once
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine041 {

// Five lines of sevens and bars, for which suns and moons stand in. Three suns and moons pay on a line or wherever they
// stand, and win free spins that pay double.
class Machine041MathConfig : public StandardMathConfig {
public:
    Machine041MathConfig();
    bool SetAlternativeMathConfigV2() override;

    enum ContextId { BASE_CONTEXT_ID, BASE_CONTEXT_ALTERNATIVE_ID };
    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID };

    // Tried where no line shows suns and moons alone.
    std::vector<const RuleSet*> SCATTER_RULES_SETS;
};

}  // namespace Kelvra::Pyxa::Slots::Machine041
