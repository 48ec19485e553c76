#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Some symbols dance to a jingle when the player comes. Whoever plays at once ends it.
struct Greeting {
    std::string_view Name = "Greeting";
    std::string_view Symbols;    // "*": all in sight
    double After = 1.5;          // seconds
    std::string_view Says;       // besides, in large letters
    bool IsBeforeMusic = false;  // that of the machine begins after the jingle

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
