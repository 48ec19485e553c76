#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// What is on the first line is counted, such as its sevens, of which one symbol may show several. Enough of them pay in
// place of all lines.
struct CountedPays {
    std::string_view Name = "CountedPays";
    std::string_view Symbols;     // "7:1 77:2 777:3", with what each counts
    std::string_view Pays;        // "3:1 4:5 9:1000", in bets
    bool AreOnEveryReel = false;  // nothing counts otherwise
    bool AreLeast = false;        // a line that wins more is paid all the same

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
