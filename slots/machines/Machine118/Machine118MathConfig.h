#pragma once
#include "slots/engine/evaluation/FreeSpins.h"

namespace Kelvra::Pyxa::Slots::Machine118 {

// One line of sevens and bars. Three BONUS win free spins, in which each reel has a prize of its own: an UPGRADE pays
// it and doubles it, a DUPGRADE pays it and doubles those of all reels.
class Machine118MathConfig : public StandardMathConfig {
public:
    Machine118MathConfig();

    enum ContextId { BASE_GAME_CONTEXT_ID, BONUS_GAME_CONTEXT_ID };
    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 10, .FreeContext = BONUS_GAME_CONTEXT_ID};
    static constexpr std::int64_t BONUS_WIN_FACTOR = 5;  // of each reel when free spins begin
    static constexpr std::int64_t UPGRADES_WIN_FACTOR = 2;

    const Symbol BONUS = symbol("BONUS");
    const Symbol UPGRADE = symbol("UPGRADE");
    const Symbol DUPGRADE = symbol("DUPGRADE");
};

}  // namespace Kelvra::Pyxa::Slots::Machine118
