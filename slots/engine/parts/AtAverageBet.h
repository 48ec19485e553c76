#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Stands between a meter and what it opens, which is played at the average of all bets since it was opened last. So
// nobody fills the meter with small bets and takes its gifts with a large one.
struct AtAverageBet {
    std::string_view Name = "AtAverageBet";
    std::string_view Opens;  // "Gifts"; the meter opens this

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
