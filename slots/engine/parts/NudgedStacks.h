#pragma once
#include <string_view>

namespace Kelvra::Pyxa::Slots {

class Part;
class Rules;

// A reel that shows any of a stack of wilds moves on until it is full of them, before pays are found.
struct NudgedStacks {
    std::string_view Name = "NudgedStacks";
    std::string_view Wild;
    std::string_view In;  // see During

    Part* make(Rules& rules) const;
};

}  // namespace Kelvra::Pyxa::Slots
