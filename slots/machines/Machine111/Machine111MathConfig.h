#pragma once
#include "slots/engine/evaluation/TeaserEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine111 {

// One line of sevens and bars. The numbers on the wilds that stand in for them are added up and multiply the win.
class Machine111MathConfig : public StandardMathConfig {
public:
    Machine111MathConfig();

    TeaserReelStops TeaserStops;
};

using Machine111EvaluationController = TeaserEvaluationController<Machine111MathConfig>;

}  // namespace Kelvra::Pyxa::Slots::Machine111
