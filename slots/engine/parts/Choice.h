#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// The player chooses between kinds of free spins and a prize, of which only the range is known. The more lines have won
// the choice, the better is what it offers.
struct Choice {
    std::string_view Name = "Choice";
    std::string_view When;  // see Trigger
    // By the number of lines, from one on. See Prizes:
    //
    //     FreeSpins*5  | DoubleSpins*10 | 15:20 25:45 100:3
    //     FreeSpins*10 | DoubleSpins*20 | 25:18 50:75 200:2
    std::string_view Offers;
    std::string_view Says;  // on their cards, if not what the free spins are called: "SLOW ONES | FAST ONES"

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
