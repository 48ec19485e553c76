/*
 * Keeps a running mean of bets without their sum, and pays it out in steps of 50.
 */
#include "slots/engine/rules/AverageBet.h"

#include <algorithm>
#include <cmath>

namespace pyxa {

void AverageBet::count(std::int64_t bet) {
    _average += (static_cast<double>(bet) - _average) / static_cast<double>(++_bets);
}

std::int64_t AverageBet::rounded(engine::Random& random) const {
    constexpr std::int64_t step = 50;
    const std::int64_t bet = std::llrint(_average), rest = bet % step;
    if (bet < step) return bet;
    // An average of 130 leaves a rest of 30, so 30 of 50 draws give 150 and the others 100.
    return bet - rest + (random.below(step) < rest ? step : 0);
}

void AverageBet::check() {
    constexpr double highest = 1e12;
    constexpr std::int64_t most = 1'000'000'000;
    _average = std::clamp(_average, 0.0, highest);
    _bets = std::clamp<std::int64_t>(_bets, 0, most);
}

}  // namespace pyxa
