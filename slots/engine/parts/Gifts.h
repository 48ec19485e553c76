#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// What the steps of a meter bring: each of them draws one of its gifts. The meter's goals are in turn, and it opens
// this.
struct Gifts {
    std::string_view Name = "Gifts";
    std::string_view Steps;  // see Prizes: "10:4 25:1 | Wheel:1 PickBoard:1 | FreeSpins*7"

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
