#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Reels that rest on certain places move on once the spin is paid, and what they show then is paid as well.
struct PaidNudges {
    std::string_view Name = "PaidNudges";
    std::string_view Places;  // of each reel: "3 4 | 5 6 | 5 6"
    int Back = 1;             // so many places
    std::string_view After;   // only after wins whose names contain this word
    bool AreForWins = false;  // only if they win something

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
