#pragma once
#include "slots/engine/evaluation/FreeSpinsEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine197 {

// Five lines over five reels, which pay for the symbols on them wherever they stand. Three scatters S win free games.
class Machine197MathConfig : public StandardMathConfig {
public:
    Machine197MathConfig();

    static constexpr int BASE_CONTEXT_ID = 0;
    enum RuleSetId { LINE_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 12};

    const Symbol S = symbol("S");
};

}  // namespace Kelvra::Pyxa::Slots::Machine197
