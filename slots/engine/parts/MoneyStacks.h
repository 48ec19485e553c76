#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Some stacks of money light up together: that is an offer. The player takes it or waits for the next one. The last one
// is theirs.
struct MoneyStacks {
    std::string_view Name = "MoneyStacks";
    std::string_view When;                                   // see Trigger
    std::string_view Stacks = "50 25 10 5 2.5 2 1.5 1 0.5";  // in bets
    // A row for each offer: "50+25+0.5:1 10+0.5+5:2"
    std::string_view Offers;
    std::string_view WorthTaking;  // offers above so many bets, by their numbers: "10 9 7"

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
