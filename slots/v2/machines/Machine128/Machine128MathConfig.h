#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine128 {

// One line of sevens, high and low ones. Each wild that stands in for them adds ten times the pay.
class Machine128MathConfig : public StandardMathConfigV2 {
public:
    Machine128MathConfig();
};

using Machine128EvaluationController = StandardEvaluationControllerV2<SlotEvaluationDataV2, Machine128MathConfig>;

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine128
