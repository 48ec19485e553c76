#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Symbols that count wherever they lie say how many of them there are.
struct CountedSymbols {
    std::string_view Name = "CountedSymbols";
    std::string_view Symbol;
    int GreetedFrom = 1;  // so many in a spin, fewer land without a sound

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
