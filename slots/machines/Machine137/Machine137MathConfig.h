#pragma once
#include "slots/machines/Machine080/Machine080MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine137 {

// The lines, reels and pays of Machine080, but each spin draws anew how often the wild of the middle reel pays.
class Machine137MathConfig : public Machine080::Machine080MathConfig {
public:
    Machine137MathConfig() : Machine080MathConfig("WILD3X=3* WILD4X=4* WILD5X=5* WILD6X=6* WILD7X=7*", NAMES) {}

    const Symbol WILD5X = symbol("WILD5X");  // holds the place of the others on the strip
    const WeightedValues<Symbol> WILDS = weightedSymbols(NAMES);

private:
    static constexpr const char* NAMES = "WILD3X WILD4X WILD5X WILD6X WILD7X";
};

}  // namespace Kelvra::Pyxa::Slots::Machine137
