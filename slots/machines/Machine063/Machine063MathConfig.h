#pragma once
#include "slots/engine/evaluation/FreeSpinsEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine063 {

// Animals on 1024 ways over five reels. Scatters S stand on the three inner reels; one on each of them wins free games
// with more eagles and wilds Z.
class Machine063MathConfig : public StandardMathConfig {
public:
    Machine063MathConfig();

    enum ContextId { BASE_GAME_CONTEXT_ID, FREE_GAME_CONTEXT_ID };
    enum RuleSetId { FIELD_RULE_SET_ID, WAYS_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 8, .FreeContext = FREE_GAME_CONTEXT_ID};

    const Symbol S = symbol("S");
    const Symbol Z = symbol("Z");
};

}  // namespace Kelvra::Pyxa::Slots::Machine063
