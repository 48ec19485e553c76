#pragma once
#include "slots/engine/evaluation/FreeSpinsEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine173 {

// Five lines of medals. Three FG win free spins, each on reels of nothing but gold, silver or bronze.
class Machine173MathConfig : public StandardMathConfig {
public:
    Machine173MathConfig();

    enum ContextId { BASE_CONTEXT_ID, GOLD_CONTEXT_ID, SILVER_CONTEXT_ID, BRONZE_CONTEXT_ID };
    enum RuleSetId { LINE_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 10, .FreeContext = GOLD_CONTEXT_ID};
    const WeightedValues<double> REEL_SETS = weightedNumbers("1:20 2:37 3:43");
    static constexpr std::array MEDALS{"Gold", "Silver", "Bronze"};  // of these reels

    const Symbol FG = symbol("FG");
};

}  // namespace Kelvra::Pyxa::Slots::Machine173
