#pragma once
#include "slots/engine/evaluation/FreeSpinsEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine101 {

// 27 ways over three reels. A wild W on the middle reel pays up to fifty times; S, wild, S on one way wins free spins,
// in which there are more wilds and none of them pays once.
class Machine101MathConfig : public StandardMathConfig {
public:
    Machine101MathConfig();

    enum ContextId { BASE_GAME_CONTEXT_ID, FREE_GAME_CONTEXT_ID };
    enum RuleSetId { WAYS_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 8, .FreeContext = FREE_GAME_CONTEXT_ID};

    const Symbol W = symbol("W");  // holds the place of the others on the strips
    const WeightedValues<Symbol> BASE_WILDS = weightedSymbols("W:63 W2:10 W3:6 W4:6 W5:5 W10:4 W20:3 W25:2 W50:1");
    const WeightedValues<Symbol> BONUS_WILDS = weightedSymbols("W:0 W2:50 W3:25 W4:10 W5:5 W10:4 W20:3 W25:2 W50:1");
};

}  // namespace Kelvra::Pyxa::Slots::Machine101
