#pragma once
#include <string_view>

namespace Kelvra::Pyxa::Slots {

class Part;
class Rules;

// A reel that stops with this symbol in its middle is held for the next game, as long as each game adds another one.
// The bet can't be changed meanwhile.
struct HeldReels {
    std::string_view Name = "HeldReels";
    std::string_view Symbol;

    Part* make(Rules& rules) const;
};

}  // namespace Kelvra::Pyxa::Slots
