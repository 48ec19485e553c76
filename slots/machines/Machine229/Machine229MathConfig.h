#pragma once
#include "slots/engine/evaluation/TeaserEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine229 {

// One line of sevens and bars. Wilds stand in for them; those of the outer reels pay twenty times, or forty together.
class Machine229MathConfig : public StandardMathConfig {
public:
    Machine229MathConfig();

    TeaserReelStops TeaserStops;
};

using Machine229EvaluationController = TeaserEvaluationController<Machine229MathConfig>;

}  // namespace Kelvra::Pyxa::Slots::Machine229
