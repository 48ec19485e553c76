#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Free spins whose outcomes are drawn from a list: those that are worth playing for. A light surrounds the reels
// meanwhile, and a fanfare opens each of them.
struct ListedStops {
    std::string_view Name = "ListedStops";
    std::string_view In = "FreeSpins";
    std::string_view Stops;  // "3: 2-1-14, 85: 2-21-10 1-20-1", the weight of each group first
    double Chance = 0;       // that a paid spin shows one of them, and wins the free spins
    std::string_view Count;  // so many: "2:18 3:8"

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
