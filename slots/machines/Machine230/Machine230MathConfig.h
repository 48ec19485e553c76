#pragma once
#include "slots/engine/evaluation/TeaserReelStops.h"
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine230 {

// One line of sevens and bars, for which multiplying wilds stand in. The wild of the third reel also turns the wheel,
// which is a reel of prizes.
class Machine230MathConfig : public StandardMathConfig {
public:
    Machine230MathConfig();

    enum RuleSetId { LINES_RULE_SET_ID, BONUS_RULE_SET_ID };

    const Symbol WILD3X_W = symbol("WILD3X_W");
    SlotReelsSet* BONUS_REELS_SET;  // the wheel alone
    TeaserReelStops TeaserStops;
};

}  // namespace Kelvra::Pyxa::Slots::Machine230
