#include "slots/engine/rules/Tuning.h"

#include <cmath>

namespace Kelvra::Pyxa::Slots {
namespace {

constexpr double MOST_TIMES = 64;
constexpr int STEPS = 18;  // after which whole weights no longer change

double measure(SimulationOrder& order, double times) {
    Rules machine(order.Machine, order.Bet, order.Variant, times);
    machine.IsSimulation = true;
    if (const auto exactly = returnOfAllStops(machine)) return *exactly;
    order.TunedTimes = times;
    return simulate(order).Return();
}

}  // namespace

bool canBeTuned(const MachineEntry& machine, std::int64_t bet, int variant) {
    const auto checksum = [&](double times) { return Rules(machine, bet, variant, times).Tables.checksum(); };
    return checksum(1) != checksum(MOST_TIMES);
}

// More blanks return less, and more wilds more; either way without a turn.
std::optional<Tuned> tune(SimulationOrder order, double toPlayer) {
    double low = 1 / MOST_TIMES, high = MOST_TIMES;
    const double atLow = measure(order, low), atHigh = measure(order, high);
    if ((atLow < toPlayer) == (atHigh < toPlayer)) return {};
    for (int step = 0; step < STEPS; step++) {
        const double middle = std::sqrt(low * high);
        ((measure(order, middle) < toPlayer) == (atLow < toPlayer) ? low : high) = middle;
    }
    const Tuned one{low, measure(order, low)}, other{high, measure(order, high)};
    return std::abs(one.ToPlayer - toPlayer) < std::abs(other.ToPlayer - toPlayer) ? one : other;
}

}  // namespace Kelvra::Pyxa::Slots
