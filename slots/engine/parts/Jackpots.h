#pragma once
#include <string_view>

namespace Kelvra::Pyxa::Slots {

class Part;
class Rules;

// The machine's own jackpots, shown beside its reels. Each begins at so many bets, and grows by a share of every bet if
// it has one. Whatever names one wins it: a coin, a wedge of a wheel. Or one is drawn, and a light runs over the meters
// until it rests on that one.
//
//     MINI 20, MINOR_A 50 0.007, MINOR_B 50 0.007, MAJOR 250 of MINOR_A MINOR_B
//
// From the lowest up: name, first amount, share. The last one pays what the two before it have gathered.
struct Jackpots {
    std::string_view Name = "Jackpots";
    std::string_view Tiers;
    std::string_view Draws;  // "MINOR:90 MAJOR:10"
    std::string_view When;   // that happens, see Trigger; open: another part begins it

    Part* make(Rules& rules) const;
};

}  // namespace Kelvra::Pyxa::Slots
