#pragma once
#include "slots/engine/evaluation/FreeSpins.h"

namespace Kelvra::Pyxa::Slots::Machine115 {

// Five lines of sevens and bars. Three chilis win free spins, in which each chili pays a prize of its own.
class Machine115MathConfig : public StandardMathConfig {
public:
    Machine115MathConfig();

    enum ContextId { BASE_CONTEXT_ID, BONUS_CONTEXT_ID };
    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 8, .FreeContext = BONUS_CONTEXT_ID};

    const Symbol CH = symbol("CH");
    const WeightedValues<Symbol> SCAT_SYMBOLS = weightedSymbols("CH2:25 CH3:45 CH4:30");
};

}  // namespace Kelvra::Pyxa::Slots::Machine115
