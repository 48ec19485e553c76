#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Wins are multiplied by the wilds in them, or by all that are in sight.
struct WildFactors {
    std::string_view Name = "WildFactors";
    std::string_view Wilds;   // "WILD5X:5 WILD2X:2": each as often as it is there
    std::string_view Except;  // wins whose names contain this word are paid as they are
    bool AreCountedOnce = false;
    bool AreAllInSight = false;  // each win is multiplied by every wild that the reels show
    std::string_view In;         // see During

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
