#pragma once
#include <array>

#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine108 {

// Five lines of sevens and bars. Two kinds of bonus symbols win two kinds of free spins, and both of them together.
class Machine108MathConfig : public StandardMathConfig {
public:
    Machine108MathConfig();

    enum ContextId { BASE_GAME_CONTEXT_ID, N_BONUS_GAME_CONTEXT_ID, C_BONUS_GAME_CONTEXT_ID };
    enum RuleSetId { LINES_RULE_SET_ID, NB_RULE_SET_ID, CB_RULE_SET_ID };

    // Where each reel shows three wilds.
    static constexpr std::array NUDGE_STOPS{18, 16, 6};

    const Symbol WILD = symbol("WILD");
    // Wilds that carry a prize as well. Of all symbols, they alone have a factor.
    const WeightedValues<Symbol> C_WILD_POOL = weightedSymbols(R"(
        C_WILD_05X:320 C_WILD_1X:450 C_WILD_2X:200 C_WILD_3X:150 C_WILD_4X:100 C_WILD_5X:50 C_WILD_10X:10 C_WILD_15X:8
        C_WILD_20X:6 C_WILD_25X:4 C_WILD_50X:1
    )");
    bool isWild(Symbol symbol) const { return symbol == WILD || symbol->Factor() > 0; }
};

}  // namespace Kelvra::Pyxa::Slots::Machine108
