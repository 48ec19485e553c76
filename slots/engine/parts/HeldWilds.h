#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Wilds that cover parts of the window while free spins are played, and stay to the last one. What turns beneath them
// counts for nothing.
struct HeldWilds {
    std::string_view Name = "HeldWilds";
    std::string_view Wild;     // as which they pay
    std::string_view Symbols;  // that bring them
    // Each of those brings a wild to the next one of these cells, reel and row, from the next spin on: "31 32 33 21". A
    // dash brings none.
    std::string_view Cells;
    int PerReel = 1;         // or so many that have landed on a reel cover it
    bool AreAtOnce = false;  // in the same spin, before pays are found
    int Games = 0;           // or for so many paid games, which begin with the next one. The bet can't be changed then
    bool AreHeardLast = false;  // in the last free spin, too, where they bring none any more

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
