#pragma once
#include "slots/engine/evaluation/TeaserEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine171 {

// Five lines of sevens, cherries and bars. Three kinds of wilds stand in for them and pay most among themselves.
class Machine171MathConfig : public StandardMathConfig {
public:
    Machine171MathConfig();

    TeaserReelStops TeaserStops;
};

using Machine171EvaluationController = TeaserEvaluationController<Machine171MathConfig>;

}  // namespace Kelvra::Pyxa::Slots::Machine171
