#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine160 {

// 25 lines of fruits over five reels. Three stars or more pay wherever they stand.
class Machine160MathConfig : public StandardMathConfig {
public:
    Machine160MathConfig();

    static constexpr int BASE_CONTEXT_ID = 0;
    enum RuleSetId { LINE_RULE_SET_ID, FIELD_RULE_SET_ID };
};

using Machine160EvaluationController = StandardEvaluationController<SlotEvaluationData, Machine160MathConfig>;

}  // namespace Kelvra::Pyxa::Slots::Machine160
