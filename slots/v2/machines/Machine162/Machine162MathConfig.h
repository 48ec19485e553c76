#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine162 {

// One line over three reels of multipliers. A middle row without a blank pays their product.
class Machine162MathConfig : public StandardMathConfigV2 {
public:
    Machine162MathConfig();
};

using Machine162EvaluationController = StandardEvaluationControllerV2<SlotEvaluationDataV2, Machine162MathConfig>;

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine162
