#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// In free spins a plate above each reel shows a prize. A symbol that wins it pays what the reel was worth before this
// spin; then its prize may rise, or those of all reels do.
struct ReelPrizes {
    std::string_view Name = "ReelPrizes";
    std::string_view In = "FreeSpins";
    double Begins = 5;       // in bets
    std::string_view Drawn;  // or each reel draws its own: "5:110 50:5"
    double Times = 2;
    std::string_view RaisesNone, RaisesOne, RaisesAll;  // symbols

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
