#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Lights above the reels: each paid spin draws which of them are lit, free spins light them all. What that is good for
// another part says, see ValuedCoins.
struct ActiveReels {
    std::string_view Name = "ActiveReels";
    std::string_view Sets;  // "1:10 12:2 123:1", by the numbers of the reels, with weights

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
