#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine160 {

// 25 lines of fruits over five reels. Three stars or more pay wherever they stand.
class Machine160MathConfig : public StandardMathConfigV2 {
public:
    Machine160MathConfig();

    static constexpr int BASE_CONTEXT_ID = 0;
    enum RuleSetId { LINE_RULE_SET_ID, FIELD_RULE_SET_ID };
};

using Machine160EvaluationController = StandardEvaluationControllerV2<SlotEvaluationDataV2, Machine160MathConfig>;

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine160
