#pragma once
#include "slots/v2/engine/evaluation/TeaserEvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine229 {

// One line of sevens and bars. Wilds stand in for them; those of the outer reels pay twenty times, or forty together.
class Machine229MathConfig : public StandardMathConfigV2 {
public:
    Machine229MathConfig();

    TeaserReelStops TeaserStops;
};

using Machine229EvaluationController = TeaserEvaluationControllerV2<Machine229MathConfig>;

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine229
