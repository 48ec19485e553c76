#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// A row of prizes above the reels, which each bet keeps. With every spin it moves on by one, and another prize enters
// it. A symbol that lands wins the prize over its reel.
struct PrizeRow {
    std::string_view Name = "PrizeRow";
    std::string_view Symbol;
    // How often each prize enters: usually, when there may be better ones, and the same in free spins. The last column
    // is its rank, by which the server keeps it.
    //
    //     3          20  540   900   3
    //     PickBoard  -   4000  4500  6
    std::string_view Prizes;
    std::string_view Begins = "? PickBoard ? FreeSpins*10";  // from the one that waits outside; ? is any usual one
    // Better ones may enter in one spin of so many, for the first time in that spin of a new bet, of free spins, and
    // after these.
    int Every = 4, EveryFree = 3;
    int First = 3, FirstFree = 3, FirstAgain = 3;
    bool IsRefilledWell = false;  // so may the one that takes the place of free spins, if they are won in such a spin

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
