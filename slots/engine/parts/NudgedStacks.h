#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// A reel that shows any of a stack of wilds moves on until it is full of them, before pays are found. Or of coins.
struct NudgedStacks {
    std::string_view Name = "NudgedStacks";
    std::string_view Wild;
    bool IsAfterPays = false;  // then lines are paid as the reels have landed, and only coins gain by it
    std::string_view Opens;    // another part, one time in so many that a reel has moved
    int OpensOnceIn = 1;
    std::string_view In;  // see During

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
