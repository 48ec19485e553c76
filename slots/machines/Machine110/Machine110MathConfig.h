#pragma once
#include "slots/engine/evaluation/FreeSpins.h"

namespace Kelvra::Pyxa::Slots::Machine110 {

// 64 ways over three reels. Three scatters S win free spins, in which wilds double or triple all ways. Every second
// gold picture P1G that lands there turns one more picture into the best one, P1, until they end.
class Machine110MathConfig : public StandardMathConfig {
public:
    Machine110MathConfig();

    enum ContextId { BASE_GAME_CONTEXT_ID, FREE_GAME_CONTEXT_ID };
    enum RuleSetId { WAYS_RULE_SET_ID, FIELD_RULE_SET_ID, BONUS_RULE_SET_ID, WAYS_FS_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 8, .FreeContext = FREE_GAME_CONTEXT_ID};
    static constexpr int FREE_SPINS_FOR_TWO = 3;  // scatters in a free spin
    static constexpr int GOLD_PER_UPGRADE = 2;

    const Symbol S = symbol("S");
    const Symbol W = symbol("W");
    const Symbol P1 = symbol("P1");
    const Symbol P1G = symbol("P1G");
    const std::vector<Symbol> UPGRADES = symbols("P2 P3 P4 P5");  // in the order in which they turn into P1
    const WeightedValues<Symbol> MULT_WILDS = weightedSymbols("W2:4 W3:2");

    std::size_t upgradesFor(int gold) const {
        return std::min(static_cast<std::size_t>(gold / GOLD_PER_UPGRADE), UPGRADES.size());
    }
};

}  // namespace Kelvra::Pyxa::Slots::Machine110
