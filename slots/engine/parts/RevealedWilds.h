#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// After a win each wild in the middle row uncovers a number. Together they multiply the win.
struct RevealedWilds {
    std::string_view Name = "RevealedWilds";
    std::string_view Wild;
    std::string_view Numbers;  // the wilds that they turn into: "WILD2X:32 WILD3X:32"
    std::string_view Rival;    // none does in the base game if two of these symbols are in sight

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
