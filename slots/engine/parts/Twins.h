#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Symbols that come with something, such as a star. Each symbol in sight may be its own twin that does.
struct Twins {
    std::string_view Name = "Twins";
    std::string_view Of;
    std::string_view Suffix;       // SEVEN's twin is SEVEN_S
    int Hits = 1, Among = 10;      // so many of so many
    std::string_view In = "base";  // see During

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
