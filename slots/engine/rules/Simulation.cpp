/*
 * Plays many games on several threads and adds up what they win, in multiples of the bet.
 * simulate() first builds one machine for each thread, then hands every thread a fixed share of
 * the games and meanwhile reports the common atomic counter. Each thread fills a statistic of its
 * own, game by game, so nothing but that counter is written by several of them. The partial
 * statistics are added up at the end, in the order of the threads.
 */
#include "slots/engine/rules/Simulation.h"

#include <atomic>
#include <chrono>
#include <cmath>
#include <future>

#include "slots/engine/rules/Returns.h"

namespace pyxa {
namespace {

constexpr std::int64_t GAMES_BETWEEN_REPORTS = 10'000;
constexpr double GREATEST_WIN = 3000;  // bets, beyond which a game is doubtful
constexpr std::size_t DOUBTFUL_KEPT = 10;

// Copies the stops, since the machine uses its spin records again for the next game.
DoubtfulGame remember(const Rules::Game& game, double win) {
    DoubtfulGame doubtful{.Win = win};
    for (const auto& spin : game) {
        auto& stops = doubtful.Stops.emplace_back();
        for (const SpunReel& reel : spin->Reels) stops.push_back(reel.stop());
    }
    return doubtful;
}

void countRules(const Spin& spin, SimulationStatistic::RuleWins& rules) {
    for (const Combo& combo : spin.allCombos()) {
        // Looks the name up as a view first, so that a string is built just for a name not met
        // before.
        WinStatisticData* wins = rules.find(combo.RuleName);
        if (!wins) wins = &rules[std::string(combo.RuleName)];
        wins->TotalTimes++;
        wins->TotalWin += combo.Factor;
    }
}

SimulationStatistic playGames(Rules& machine, std::int64_t games, bool countsRules, std::atomic<std::int64_t>& played) {
    SimulationStatistic statistic{.CountsRules = countsRules};
    while (statistic.Games < games) {
        // The shared counter is touched once a batch rather than once a game: 25,000 games are
        // counted as 10,000, 10,000 and 5,000.
        const std::int64_t batch = std::min(games - statistic.Games, GAMES_BETWEEN_REPORTS);
        for (std::int64_t i = 0; i < batch; i++) {
            statistic.play(machine);
        }
        played += batch;
    }
    return statistic;
}

}  // namespace

double SimulationStatistic::standardError() const {
    const double games = static_cast<double>(Games);
    // The mean of the squares less the square of the mean is the variance of one game; divided by
    // the games it is that of the return. If 10 of 100 games win 10 bets each, that is 1000 / 100
    // - 1 = 9, then 0.09, and the error is 0.3.
    return std::sqrt((SquaredWin / games - Return() * Return()) / games);
}

void SimulationStatistic::play(Rules& machine) {
    const std::int64_t wager = measuredBet(machine);
    const auto inBets = [=](std::int64_t coins) { return static_cast<double>(coins) / static_cast<double>(wager); };
    const Rules::Game game = machine.play(wager);
    const Spin& first = *game.front();
    const double firstWin = inBets(first.totalWin());
    // Of the first spin, what its lines won is no bonus; later spins count whole. A first spin of
    // 5 bets, 2 of them on lines, and 4 bets in free spins make a bonus of 7.
    double bonusWin = first.featuresCombos().empty() ? 0 : firstWin - inBets(first.lineWin());
    double win = firstWin;
    for (const auto& spin : game.subspan(1)) {
        const double more = inBets(spin->totalWin());
        win += more;
        bonusWin += more;
    }
    if (CountsRules) {
        for (const auto& spin : game) countRules(*spin, Wins);
    }
    if ((win < 0 || win > GREATEST_WIN) && Doubtful.size() < DOUBTFUL_KEPT) Doubtful.push_back(remember(game, win));
    WinGames += firstWin > 0;
    BonusGames += game.size() > 1;
    Spins += static_cast<std::int64_t>(game.size());
    Games++;
    Win += win;
    BonusWin += bonusWin;
    // Squared by the game and not by the spin, as the spins of one game depend on each other.
    SquaredWin += win * win;
}

void SimulationStatistic::add(const SimulationStatistic& other) {
    Games += other.Games;
    Spins += other.Spins;
    WinGames += other.WinGames;
    BonusGames += other.BonusGames;
    Win += other.Win;
    BonusWin += other.BonusWin;
    SquaredWin += other.SquaredWin;
    Doubtful.insert(Doubtful.end(), other.Doubtful.begin(), other.Doubtful.end());
    // Both lists may be full, so the joined one is cut back to its first ten.
    Doubtful.resize(std::min(Doubtful.size(), DOUBTFUL_KEPT));
    for (const auto& [rule, wins] : other.Wins) {
        Wins[rule].TotalTimes += wins.TotalTimes;
        Wins[rule].TotalWin += wins.TotalWin;
    }
}

SimulationStatistic simulate(const SimulationOrder& order) {
    // Must come before the machines are made, which take their seeds from it.
    if (order.Seed) engine::Random::seedRun(*order.Seed);
    // Created one after the other, so that each gets the same seeds in every run.
    std::vector<std::unique_ptr<Rules>> machines;
    for (int i = 0; i < order.Threads; i++) {
        machines.push_back(std::make_unique<Rules>(order.Machine, order.Bet, order.Variant, order.TunedTimes));
        machines.back()->IsSimulation = true;
    }
    std::atomic<std::int64_t> played = 0;
    std::vector<std::future<SimulationStatistic>> workers;
    for (int i = 0; i < order.Threads; i++) {
        // The shares differ by one at most and sum up exactly: 10 games on 3 threads are 3, 3 and
        // 4.
        const std::int64_t games = order.Games * (i + 1) / order.Threads - order.Games * i / order.Threads;
        // The threads refer to machines and played. Both are declared before workers, so even when
        // an exception leaves this function, the futures wait for their threads before those are
        // destroyed.
        workers.push_back(std::async(std::launch::async, [&machine = *machines[i], games, &order, &played] {
            return playGames(machine, games, order.CountsRules, played);
        }));
    }
    SimulationStatistic total;
    for (auto& worker : workers) {
        while (worker.wait_for(std::chrono::milliseconds(100)) != std::future_status::ready) {
            if (order.onProgress) order.onProgress(played);
        }
        // Throws here what a thread has thrown. The fixed order keeps the sums of fractions and
        // the doubtful games the same for the same seed.
        total.add(worker.get());
    }
    return total;
}

}  // namespace pyxa
