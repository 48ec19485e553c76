#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Each win in a row multiplies the next one more; a loss begins anew. Every bet has a ladder of its own.
struct StreakLadder {
    std::string_view Name = "StreakLadder";
    std::string_view Steps;  // "1 2 5 10 25"

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
