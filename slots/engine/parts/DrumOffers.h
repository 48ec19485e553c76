#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// A tower of drums beside the reels makes offers: what its drums show together, times what the topmost one shows. The
// player takes one, or has the tower turn again for the next. The last one is theirs.
struct DrumOffers {
    std::string_view Name = "DrumOffers";
    std::string_view When;       // see Trigger
    std::string_view Drums;      // the name of reels, from the lowest drum up
    std::string_view LastDrums;  // the same for the last offer
    int Offers = 3;
    std::string_view WorthTaking;  // from so many bets on, by the offers left: "24 37 46"
    bool IsForSomething = false;   // nobody can take an offer of nothing
    float AdvisesAfter = 0;        // seconds: who thinks longer is told what is better

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
