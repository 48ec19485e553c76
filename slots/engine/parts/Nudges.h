#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// A reel that stops beside one of these symbols is nudged by one place, so that it counts in the middle row.
struct Nudges {
    std::string_view Name = "Nudges";
    std::string_view Symbols;     // the best first: only a better one takes the place of another in the middle
    std::string_view Ups, Downs;  // such as bars with an arrow, which only come from below or from above
    int Reach = 1;                // the reel moves from so many places away, though always by one
    std::string_view Reels;       // "3"; open: all
    double Chance = 1;            // of each spin
    bool AreForWins = false;      // whatever symbol wins more than the one in the middle

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
