#include "slots/services/PlayersBet.h"

#include <algorithm>

#include "app/session/IStatsService.h"
#include "app/session/PlayerResources.h"
#include "app/session/StatsKeys.h"

namespace pyxa {
namespace {

constexpr std::int64_t enoughGames = 50;
constexpr std::int64_t outgrown = 10;  // times lower than the usual bet: what was gathered there is small change

}  // namespace

std::int64_t PlayersBet::chosen() const {
    return _stats->getStat(StatsKeys::CHOSEN_BET);
}

bool PlayersBet::canKeep(std::int64_t bet) const {
    return _resources->getCredits() >= enoughGames * bet;
}

// The bet at which a machine has gathered something, unless the player has chosen the usual one, could hardly pay that,
// or has long outgrown it.
std::int64_t PlayersBet::orGathered(std::int64_t usual, std::int64_t gathered) {
    const bool isOwn = usual == chosen() && _stats->getStat(StatsKeys::IS_BET_OWN) == 1;
    const bool isLow = gathered <= usual || (gathered <= chosen() && canKeep(gathered));
    const std::int64_t bet = isLow && gathered >= usual / outgrown && !isOwn ? gathered : usual;
    _here.reset();
    if (bet < usual && usual == chosen()) _here = {bet, usual};
    return bet;
}

// Between what a machine has gathered and the usual bet, players choose for that machine alone.
void PlayersBet::choose(std::int64_t bet) {
    const bool isForHere = _here && _here->first <= bet && bet <= _here->second;
    keep(isForHere ? _here->second : bet, !isForHere);
}

void PlayersBet::keep(std::int64_t bet, bool isOwn) {
    _lowered = 0;
    for (const auto& [key, value] : {std::pair(StatsKeys::CHOSEN_BET, bet), {StatsKeys::IS_BET_OWN, isOwn}}) {
        if (value != _stats->getStat(key))
            _stats->getReliableSender("Bet").postStat(key, POSTStatOperation::set, value);
    }
}

void PlayersBet::propose(std::int64_t bet) {
    const bool isNewWorld = std::exchange(_proposed, bet) > 0;
    const bool mayRaise = isNewWorld || _stats->getStat(StatsKeys::IS_BET_OWN) == 0;
    if (mayRaise && bet > chosen()) {
        keep(bet, false);
    } else if (!isNewWorld && !canKeep(chosen())) {
        _lowered = std::min(bet, chosen());
    }
}

void PlayersBet::lower(std::int64_t bet) {
    _lowered = bet;
    _isRising = true;
    _here.reset();
}

// Where the coins don't reach for the chosen bet, those who ran out of them get as near to it as lasts for a while.
bool PlayersBet::restore(const std::vector<std::int64_t>& bets) {
    if (_lowered == 0) return false;
    if (canKeep(chosen())) return std::exchange(_lowered, 0) != chosen();
    const auto above = std::ranges::find_if_not(bets, [this](std::int64_t bet) { return canKeep(bet); });
    if (!_isRising || above == bets.begin() || *std::prev(above) <= _lowered) return false;
    _lowered = *std::prev(above);
    return true;
}

}  // namespace pyxa
