#pragma once
#include <string_view>

namespace Kelvra::Pyxa::Slots {

class Part;
class Rules;

// In free spins a plate above each reel shows a prize. A symbol that raises it pays what the reel was worth before this
// spin; then its prize rises, or those of all reels do.
struct ReelPrizes {
    std::string_view Name = "ReelPrizes";
    std::string_view In = "FreeSpins";
    double Begins = 5;  // in bets
    double Times = 2;
    std::string_view RaisesOne, RaisesAll;  // symbols

    Part* make(Rules& rules) const;
};

}  // namespace Kelvra::Pyxa::Slots
