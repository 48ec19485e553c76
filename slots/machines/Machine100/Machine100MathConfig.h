#pragma once
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine100 {

// Five lines of sevens, which are blue, red or gold in each spin and pay accordingly. Three SPINs on a line turn a
// wheel that pays or wins free spins; in those, SPINs win more of them.
class Machine100MathConfig : public StandardMathConfig {
public:
    Machine100MathConfig();

    // A game mode for each colour, and the rules for its sevens.
    enum ContextId { BLUE_CONTEXT_ID, RED_CONTEXT_ID, GOLD_CONTEXT_ID };
    enum RuleSetId { BONUS_RULE_SET_ID = GOLD_CONTEXT_ID + 1, RESPIN_RULE_SET_ID };

    // The colours of base spins and of both kinds of free spins.
    const WeightedValues<double> BASE_COLORS = weightedNumbers("0:4 1:3 2:1");
    const WeightedValues<double> FREE_COLORS = weightedNumbers("0 1 2");
    const WeightedValues<double> GOLD_FREE_COLORS = weightedNumbers("0:0 1:0 2");

    const Symbol SPIN = symbol("SPIN");
    const Symbol WILD = symbol("WILD");
    const Symbol WILD3X = symbol("WILD3X");
    const Symbol GOLD_FREE_GAMES = symbol("GOLD_10");
    const WeightedValues<Symbol> WHEEL;  // clockwise; the bonus symbols win so many free spins, the others are paid
};

}  // namespace Kelvra::Pyxa::Slots::Machine100
