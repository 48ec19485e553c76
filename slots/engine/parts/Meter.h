#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// A bar beside the reels that fills from visit to visit: with symbols wherever they land, or with what reels happen to
// bring. When it is full it opens another part and begins anew. With valued coins it is a bank: it keeps what they are
// worth, and the part multiplies that.
struct Meter {
    std::string_view Name = "Meter";
    std::string_view Counts;   // symbols
    std::string_view Worth;    // what each of them counts, if not one: "1:10 5:4"
    std::string_view Chances;  // or that each reel brings one: "0.1 0.1 0.2"
    std::string_view Goals;    // each time one is drawn: "50 100:2"
    bool AreInTurn = false;    // the goals; what is too much for one counts for the next
    // The bar runs over all of them then, with a gift at each. A tap tells what it holds: "A PRIZE | A WHEEL"
    std::string_view Gifts;
    bool EndsEmpty = false;  // but not for the first one, after the last
    std::string_view Opens;  // "Wheel"; goals in turn tell it their number. Open: it stays full until it is emptied
    std::string_view Banks;  // the coins it keeps: "Coins"
    bool IsPerBet = false;   // each bet fills one of its own
    std::string_view In;     // see During
    std::string_view PalesIn, HidesIn;  // "FreeSpins", while these are played

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
