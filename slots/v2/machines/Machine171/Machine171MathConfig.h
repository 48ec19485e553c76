#pragma once
#include "slots/v2/engine/evaluation/TeaserEvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine171 {

// Five lines of sevens, cherries and bars. Three kinds of wilds stand in for them and pay most among themselves.
class Machine171MathConfig : public StandardMathConfigV2 {
public:
    Machine171MathConfig();

    TeaserReelStops TeaserStops;
};

using Machine171EvaluationController = TeaserEvaluationControllerV2<Machine171MathConfig>;

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine171
