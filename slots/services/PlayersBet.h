#pragma once
#include <vector>

#include "core/injection/Inject.h"

namespace pyxa {

class PlayerResources;
class IStatsService;

// The bet with which machines open. One that the player has chosen stays from day to day; one that the game has
// proposed rises with their coins each time that they come. Otherwise only a new world changes it, which invites to a
// higher one, and an empty purse: then it is lower until there are coins again. What the game proposes leads nobody
// away from what a machine has gathered for them at another bet.
class PlayersBet : public Injectable {
public:
    std::int64_t value() const { return _lowered > 0 ? _lowered : chosen(); }
    std::int64_t proposed() const { return _proposed; }  // by what the player has; 0: not yet
    std::int64_t orGathered(std::int64_t usual, std::int64_t gathered);
    bool isLowered() const { return _isRising && _lowered > 0; }  // since the player ran out of coins

    void choose(std::int64_t bet);
    void propose(std::int64_t bet);                       // when the game begins, and with each new world
    void lower(std::int64_t bet);                         // until there are more coins
    bool restore(const std::vector<std::int64_t>& bets);  // false: the player has it already, or still too few coins

private:
    std::int64_t chosen() const;
    void keep(std::int64_t bet, bool isOwn);
    bool canKeep(std::int64_t bet) const;

    Inject<PlayerResources> _resources{this};
    Inject<IStatsService> _stats{this};
    std::int64_t _proposed = 0;
    std::int64_t _lowered = 0;  // none: the player has the bet that they have chosen
    bool _isRising = false;     // with the coins that come
    // The gathered bet and the usual one, if the machine has led back to the first.
    std::optional<std::pair<std::int64_t, std::int64_t>> _here;
};

}  // namespace pyxa
