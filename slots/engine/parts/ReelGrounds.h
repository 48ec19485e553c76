#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// The ground behind the symbols tells on which reels a spin is played.
struct ReelGrounds {
    std::string_view Name = "ReelGrounds";
    std::string_view Colors;  // "gold:url(#gold) silver:#e0e8f4"; on other reels it is as ever
    std::string_view Sound = "gold_reel";
    bool HoldsBack = false;  // reels that turn before one of these

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
