#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Each spin draws on which reels it is played, such as some that are crowded with wilds.
struct DrawnReels {
    std::string_view Name = "DrawnReels";
    std::string_view Sets;         // "base:966 wild:34"
    std::string_view In = "base";  // see During

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
