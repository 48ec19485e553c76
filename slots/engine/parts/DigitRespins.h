#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Reels of digits, whose line is read as a number. A nought on the last reel is too good to be wasted: all noughts of
// the line are held, and the other reels turn once more. If the first one stays blank while the second brings a nought,
// it gets another chance.
//
// The line of a respin is drawn as a whole. Each table tells how often the symbols of the first reel, in its first row,
// come with those of the second one, in its first column:
//
//          1   2    BL
//     0    10  10   500
//     BL   16  300  53
struct DigitRespins {
    std::string_view Name = "DigitRespins";
    std::string_view Noughts = "0 00";  // each has its own tables, in this order
    std::string_view Blank = "BL";
    std::string_view Two[2];    // while the first two reels turn
    std::string_view First[2];  // or the first one alone
    std::string_view Again[2];  // in its other chance
    // Lines that show nothing but blanks, and maybe a nought between them, sometimes turn again on these reels.
    std::string_view LuckyReels;
    double Luck = 0;

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
