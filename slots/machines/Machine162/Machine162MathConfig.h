#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine162 {

// One line over three reels of multipliers. A middle row without a blank pays their product.
class Machine162MathConfig : public StandardMathConfig {
public:
    Machine162MathConfig();
};

using Machine162EvaluationController = StandardEvaluationController<SlotEvaluationData, Machine162MathConfig>;

}  // namespace Kelvra::Pyxa::Slots::Machine162
