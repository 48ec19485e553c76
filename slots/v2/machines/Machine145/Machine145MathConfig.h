#pragma once
#include "slots/v2/engine/evaluation/TeaserEvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine145 {

// One line of sevens. Three wilds stand in for them and multiply the win by 2, 3 or 7.
class Machine145MathConfig : public StandardMathConfigV2 {
public:
    Machine145MathConfig();

    TeaserReelStops TeaserStops;
};

using Machine145EvaluationController = TeaserEvaluationControllerV2<Machine145MathConfig>;

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine145
