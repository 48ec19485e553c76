#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine136 {

// One line of sevens and bars. Wilds stand in for them and pay on their own, and even three blanks win.
class Machine136MathConfig : public StandardMathConfigV2 {
public:
    Machine136MathConfig();
};

using Machine136EvaluationController = StandardEvaluationControllerV2<SlotEvaluationDataV2, Machine136MathConfig>;

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine136
