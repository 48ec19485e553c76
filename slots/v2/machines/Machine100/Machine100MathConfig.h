#pragma once
#include "slots/v2/engine/math/StandardMathConfigV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine100 {

// Five lines of sevens, which are blue, red or gold in each spin and pay accordingly. Three SPINs on a line turn a
// wheel that pays or wins free spins; in those, SPINs win more of them.
class Machine100MathConfig : public StandardMathConfigV2 {
public:
    Machine100MathConfig();

    // A game mode for each colour, and the rules for its sevens.
    enum ContextId { BLUE_CONTEXT_ID, RED_CONTEXT_ID, GOLD_CONTEXT_ID };
    enum RuleSetId { BONUS_RULE_SET_ID = GOLD_CONTEXT_ID + 1, RESPIN_RULE_SET_ID };

    const WeightList BASE_COLOR_WEIGHTS{4, 3, 1};
    const WeightList FREE_COLOR_WEIGHTS{1, 1, 1};
    const WeightList GOLD_FREE_COLOR_WEIGHTS{0, 0, 1};

    const Symbol SPIN = symbol("SPIN");
    const Symbol WILD = symbol("WILD");
    const Symbol WILD3X = symbol("WILD3X");
    const Symbol GOLD_FREE_GAMES = symbol("GOLD_10");
    const WeightedValues<Symbol> WHEEL;  // clockwise; the bonus symbols win so many free spins, the others are paid
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine100
