#include "slots/engine/rules/Tuning.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "engine/base/Format.h"
#include "slots/engine/rules/Simulation.h"

namespace pyxa {
namespace {

constexpr double MOST_TIMES = 64;
constexpr int STEPS = 18;         // after which whole weights no longer change
constexpr double ERROR = 0.0015;  // of a return: a single weight may change it as much

struct Guess {
    double Times = 1;
    double Value = 0;
};

// Finds the size of the marked weights at which something is as wanted. Mostly they are nearly right already, so the
// search goes outwards from there until it has passed the place. Then halving what is left is safe, and a line between
// its ends is fast: they take turns.
Guess find(std::string_view what, double wanted, double enough, const std::function<double(double times)>& measure) {
    const auto at = [&](double times) { return Guess{times, measure(times)}; };
    const auto distance = [wanted](const Guess& guess) { return std::abs(guess.Value - wanted); };
    const auto isBetween = [wanted](const Guess& a, const Guess& b) {
        return (a.Value < wanted) != (b.Value < wanted);
    };
    Guess low = at(1), high = low;
    for (double times = 1.25; !isBetween(low, high); times = std::min(times * times, MOST_TIMES)) {
        const Guess less = at(1 / times), more = isBetween(less, low) ? high : at(times);
        if (isBetween(less, low)) {
            high = std::exchange(low, less);
        } else if (isBetween(high, more)) {
            low = std::exchange(high, more);
        } else if (times == MOST_TIMES) {
            const auto [least, most] = std::minmax(less.Value, more.Value);
            throw std::runtime_error(
                engine::format("it {0} {1:F4} to {2:F4}, whatever its marked weights are, and never {3:F4}",
                               {what, least, most, wanted}));
        } else {
            low = less;
            high = more;
        }
    }
    for (int step = 0; step < STEPS && std::min(distance(low), distance(high)) > enough; step++) {
        const double part = step % 2 == 1 ? 0.5 : distance(low) / (distance(low) + distance(high));
        const Guess middle = at(low.Times * std::pow(high.Times / low.Times, std::clamp(part, 0.05, 0.95)));
        ((middle.Value < wanted) == (low.Value < wanted) ? low : high) = middle;
    }
    return distance(low) < distance(high) ? low : high;
}

SimulationStatistic play(const Mathematics& mathematics, int threads) {
    constexpr std::int64_t games = 400'000;  // tell the hit rate to a thousandth
    const auto& [machine, bet, variant, times] = mathematics;
    return simulate({machine, games, threads, 1, {}, true, bet, variant, times});
}

// The symbols that come more often by other rules.
std::vector<std::string> moreOftenBy(const Rules& other, const Rules& rules) {
    std::vector<std::string> names;
    const std::vector<SlotReel>& reels = rules.Tables.context().Reels->Reels;
    for (std::size_t i = 0; i < reels.size(); i++) {
        const WeightList& weights = other.Tables.context().Reels->Reels[i].Weights;
        for (std::size_t stop = 0; stop < weights.size(); stop++) {
            const std::string& name = reels[i].strip()[stop]->Name;
            if (weights[stop] > reels[i].Weights[stop] && std::ranges::count(names, name) == 0) names.push_back(name);
        }
    }
    return names;
}

// The part of all bets that comes back by lines on which one of the symbols may be.
double returnedBy(const std::vector<std::string>& symbols, const Rules& rules, const SimulationStatistic& games) {
    double won = 0;
    for (const RuleSet* set : rules.Tables.context().Rules) {
        for (const SlotRule& rule : set->Rules) {
            const auto isOne = [&](Symbol symbol) { return std::ranges::count(symbols, symbol->Name) > 0; };
            const WinStatisticData* wins = games.Wins.find(rule.Name);
            if (wins && std::ranges::any_of(rule.Symbols, isOne)) won += wins->TotalWin;
        }
    }
    return won / static_cast<double>(games.Games);
}

}  // namespace

bool canBeTuned(const Mathematics& mathematics) {
    const auto& [machine, bet, variant, times] = mathematics;
    return Rules(machine, bet, variant, 1).Tables.checksum() !=
           Rules(machine, bet, variant, MOST_TIMES).Tables.checksum();
}

// More blanks return less, and more wilds more; either way without a turn.
Tuned tune(Mathematics mathematics, double toPlayer, int threads) {
    const Guess found = find("returns", toPlayer, ERROR, [&](double times) {
        mathematics.TunedTimes = times;
        return measureReturn(mathematics, threads, ERROR).ToPlayer;
    });
    return {found.Times, found.Value};
}

Enlivened enliven(Mathematics mathematics, double hitRate, double toPlayer, int threads) {
    constexpr double enough = 0.001;
    mathematics.TunedTimes = find("wins", hitRate, enough, [&](double times) {
                                 mathematics.TunedTimes = times;
                                 return play(mathematics, threads).hitRate();
                             }).Times;
    const auto& [machine, bet, variant, times] = mathematics;
    const Rules usual(machine, bet, variant);
    const std::vector<std::string> symbols = moreOftenBy(Rules(machine, bet, variant, times), usual);
    const double bySmall = returnedBy(symbols, usual, play(mathematics, threads));
    const double tooMuch = measureReturn(mathematics, threads, ERROR).ToPlayer - toPlayer;
    if (tooMuch >= bySmall) {
        throw std::runtime_error(engine::format(
            "so many games win only if small wins, which return {0:F4}, pay {1:F4} less", {bySmall, tooMuch}));
    }
    return {times, symbols, 1 - tooMuch / bySmall};
}

}  // namespace pyxa
