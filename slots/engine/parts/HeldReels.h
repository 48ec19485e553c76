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
    std::string_view Hum;       // is heard as long as a reel is held
    std::string_view Invites;   // says the machine's sign while none is,
    std::string_view Says;      // and a small one below each that is

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
