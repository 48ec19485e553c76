#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// A line on the cabinet that says what the present bet plays for, where a higher one brings more. The file tells it for
// each of its bet levels.
struct BetSign {
    std::string_view Name = "BetSign";
    std::string_view Says;          // nothing: the sign is away
    double Bets = 0, MoreBets = 0;  // of which {0} and {1} in the text tell the worth

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
