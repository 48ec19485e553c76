#pragma once
#include "slots/engine/evaluation/FreeSpinsEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine004 {

// Five lines of sevens and bars over three reels. Three FG win free spins, each with a multiplier of its own.
class Machine004MathConfig : public StandardMathConfig {
public:
    Machine004MathConfig();

    enum ContextId { BASE_GAME_CONTEXT_ID, BONUS_GAME_CONTEXT_ID };
    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 10, .FreeContext = BONUS_GAME_CONTEXT_ID};

    const Symbol FG = symbol("FG");
    const WeightedValues<double> FG_MULTIPLIERS = weightedNumbers("1:30 2:55 3:10 4:5");
};

}  // namespace Kelvra::Pyxa::Slots::Machine004
