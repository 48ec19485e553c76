#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// A reel that shows such a symbol in its middle stays as it is while the spins of another part are played. What won
// those spins already holds its reel for them.
struct StickyReels {
    std::string_view Name = "StickyReels";
    std::string_view Symbols;
    std::string_view In = "FreeSpins";

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
