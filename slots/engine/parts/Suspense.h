#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Reels that are held back because a great win is near, or may seem to be. See also Machine::awaits.
struct Suspense {
    std::string_view Name = "Suspense";
    std::string_view After;   // this on the first line, from the first reel on: "WILD WILD, H7 WILD100X"
    std::string_view Before;  // or one of these symbols will land
    bool OnLine = false;      // on the first line, too
    std::string_view Reels;   // that are held back then; open: all behind those on the line
    double Chance = 1;        // that it is made of it, in paid spins
    double ChanceInFeatures = 1;

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
