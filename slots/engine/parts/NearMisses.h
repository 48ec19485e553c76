#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Some losing spins show stops that nearly win. They win nothing either.
struct NearMisses {
    std::string_view Name = "NearMisses";
    double Chance = 0;       // of each losing spin
    std::string_view Stops;  // "10 10 9, 10 10 15"
    bool HoldsBack = false;  // the last reel, whatever the others show

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
