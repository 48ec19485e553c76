#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine136 {

// One line of sevens and bars. Wilds stand in for them and pay on their own, and even three blanks win.
class Machine136MathConfig : public StandardMathConfig {
public:
    Machine136MathConfig();
};

using Machine136EvaluationController = StandardEvaluationController<SlotEvaluationData, Machine136MathConfig>;

}  // namespace Kelvra::Pyxa::Slots::Machine136
