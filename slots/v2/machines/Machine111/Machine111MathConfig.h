#pragma once
#include "slots/v2/engine/evaluation/TeaserEvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine111 {

// One line of sevens and bars. The numbers on the wilds that stand in for them are added up and multiply the win.
class Machine111MathConfig : public StandardMathConfigV2 {
public:
    Machine111MathConfig();

    TeaserReelStops TeaserStops;
};

using Machine111EvaluationController = TeaserEvaluationControllerV2<Machine111MathConfig>;

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine111
