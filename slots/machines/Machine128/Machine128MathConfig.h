#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine128 {

// One line of sevens, high and low ones. Each wild that stands in for them adds ten times the pay.
class Machine128MathConfig : public StandardMathConfig {
public:
    Machine128MathConfig();
};

using Machine128EvaluationController = StandardEvaluationController<SlotEvaluationData, Machine128MathConfig>;

}  // namespace Kelvra::Pyxa::Slots::Machine128
