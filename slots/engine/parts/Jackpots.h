#pragma once
#include <string_view>

namespace Kelvra::Pyxa::Slots {

class Part;
class Rules;

// The machine's own jackpots, shown above its reels. Each begins at so many bets, and grows by a share of every bet if
// it has one. Whatever names one wins it: a coin, a wedge of a wheel.
struct Jackpots {
    std::string_view Name = "Jackpots";
    std::string_view Tiers;  // "MINI 20, MINOR 100 0.003", from the lowest up: name, first amount, share

    Part* make(Rules& rules) const;
};

}  // namespace Kelvra::Pyxa::Slots
