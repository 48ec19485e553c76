#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// A placeholder on the strips stands for a symbol that is drawn when it lands: a wild of some strength, a mystery.
struct DrawnSymbols {
    std::string_view Name = "DrawnSymbols";
    std::string_view Places;  // the placeholders
    std::string_view Draws;   // "W:63 W2:10 W50:1"
    std::string_view In;      // see During
    bool IsShared = false;    // one draw for all that land together
    bool IsForReel = false;   // one draw for all of a reel
    // When players see it: as it lands, everywhere at once when the reels rest, or reel by reel if something is won.
    enum class Seen { Landing, Resting, Winning } SeenWhen = Seen::Landing;

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
