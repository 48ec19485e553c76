#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// A reel that stops with such a symbol in its middle is held for the next game, as long as each game adds another one.
// The bet can't be changed meanwhile.
struct HeldReels {
    std::string_view Name = "HeldReels";
    std::string_view Symbols;
    int Games = 0;              // or for so many games each, whatever these add
    bool PlaysAllHeld = false;  // once more when every reel is held, and pays it again

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
