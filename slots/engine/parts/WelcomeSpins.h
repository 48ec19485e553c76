#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// The so-and-so-many-th paid spin of a player on this machine shows given stops, so that everybody gets to know its
// feature. Whoever forces others sees those, and the count goes on.
struct WelcomeSpins {
    std::string_view Name = "WelcomeSpins";
    std::string_view Stops;  // "12: 7 7 2, 30: 1 - 8"; a reel with a dash stops anywhere
    // "3: 1 4 7 Coins=MINI" also fixes a choice of another part, as testers do, for that spin.

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
