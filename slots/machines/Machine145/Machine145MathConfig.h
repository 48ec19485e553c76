#pragma once
#include "slots/engine/evaluation/TeaserEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine145 {

// One line of sevens. Three wilds stand in for them and multiply the win by 2, 3 or 7.
class Machine145MathConfig : public StandardMathConfig {
public:
    Machine145MathConfig();

    TeaserReelStops TeaserStops;
};

using Machine145EvaluationController = TeaserEvaluationController<Machine145MathConfig>;

}  // namespace Kelvra::Pyxa::Slots::Machine145
