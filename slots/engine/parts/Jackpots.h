#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// The machine's own jackpots, shown beside its reels. Each begins at so many bets, and grows by a share of every bet if
// it has one. Whatever names one wins it: a coin, a wedge of a wheel. Or one is drawn, and a light runs over the meters
// until it rests on that one.
//
//     MINI 20, MINOR_A 50 0.007, MINOR_B 50 0.007, MAJOR 250 of MINOR_A MINOR_B, GRAND 1000 0.001 from 5000
//
// From the lowest up: name, first amount, share. "as static_a" is what a jackpot is called where games are reported.
// MAJOR pays what the two before it have gathered. GRAND is for bets of 5,000 and more: below, its meter shows what it
// is worth there.
struct Jackpots {
    std::string_view Name = "Jackpots";
    std::string_view Tiers;
    std::string_view Draws;      // "MINOR:90 MAJOR:10"
    std::string_view When;       // that happens, see Trigger; open: another part begins it
    std::string_view Announced;  // those that a window announces as they are won; open: all
    bool ShineForCoins = false;  // their plates do while a coin of the respins is worth them
    bool CountsAtOnce = false;   // what a feature has won of them, since others pay after it
    std::string_view Keys;       // on the server, with each name in the place of *; open: "machine133-jackpot-*"

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
