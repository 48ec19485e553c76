#include "slots/engine/rules/Tuning.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"

namespace pyxa {
namespace {

constexpr double MOST_TIMES = 64;
constexpr int STEPS = 18;  // after which whole weights no longer change

}  // namespace

bool canBeTuned(const Mathematics& mathematics) {
    const auto& [machine, bet, variant, times] = mathematics;
    return Rules(machine, bet, variant, 1).Tables.checksum() !=
           Rules(machine, bet, variant, MOST_TIMES).Tables.checksum();
}

// More blanks return less, and more wilds more; either way without a turn.
Tuned tune(Mathematics mathematics, double toPlayer, int threads) {
    const auto at = [&](double times) {
        mathematics.TunedTimes = times;
        return Tuned{times, measureReturn(mathematics, threads).ToPlayer};
    };
    Tuned low = at(1 / MOST_TIMES), high = at(MOST_TIMES);
    const auto [least, most] = std::minmax(low.ToPlayer, high.ToPlayer);
    if (toPlayer < least || toPlayer > most) {
        throw std::runtime_error(engine::format(
            "it returns {0:F4} to {1:F4}, whatever its marked weights are, and never {2:F4}", {least, most, toPlayer}));
    }
    for (int step = 0; step < STEPS; step++) {
        const Tuned middle = at(std::sqrt(low.Times * high.Times));
        ((middle.ToPlayer < toPlayer) == (low.ToPlayer < toPlayer) ? low : high) = middle;
    }
    return std::abs(low.ToPlayer - toPlayer) < std::abs(high.ToPlayer - toPlayer) ? low : high;
}

}  // namespace pyxa
