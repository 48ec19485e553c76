#pragma once
#include <string_view>

namespace Kelvra::Pyxa::Slots {

class Part;
class Rules;

// A bar beside the reels that counts symbols wherever they land, from visit to visit. When it is full it opens another
// part and begins anew. With valued coins it is a bank: it keeps what they are worth, and the part multiplies that.
struct Meter {
    std::string_view Name = "Meter";
    std::string_view Counts;  // symbols
    std::string_view Goals;   // each time one is drawn: "50 100:2"
    std::string_view Opens;   // "Wheel"
    std::string_view Banks;   // the coins it keeps: "Coins"
    bool IsPerBet = false;    // each bet fills one of its own
    std::string_view In;      // see During

    Part* make(Rules& rules) const;
};

}  // namespace Kelvra::Pyxa::Slots
