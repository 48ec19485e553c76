/*
 * Plays many games on several machines at once and adds up what they win. simulate() builds one
 * machine for each thread, playGames() works through a thread's share, and play() follows one game
 * through all its spins into that thread's own statistic. The threads report through a shared
 * counter of games played, and add() merges their statistics in the calling thread.
 */
#include "slots/engine/evaluation/Simulation.h"

#include <atomic>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <future>

namespace Kelvra::Pyxa::Slots {
namespace {

constexpr std::int64_t GAMES_BETWEEN_REPORTS = 10'000;
constexpr std::int64_t WAGER = 1'000'000;  // so high that rounding to whole coins is not felt

// In coins, as what is paid.
double baseGameWin(SlotEvaluationData& data) {
    double factor = 0;
    // Wins of features are not looked at, so play() books them as bonus wins whatever their type.
    for (const Combo& combo : data.ReelsCombos()) {
        if (combo.Type == ComboType::BASE_GAME) factor += combo.Factor;
    }
    return std::nearbyint(factor * WAGER);
}

void countRules(SlotEvaluationData& data, SimulationStatistic::RuleWins& rules) {
    for (const Combo& combo : data.AllCombos()) {
        WinStatisticData* wins = rules.find(combo.RuleName);
        if (!wins) wins = &rules[std::string(combo.RuleName)];
        wins->TotalTimes++;
        wins->TotalWin += combo.Factor;
    }
}

SimulationStatistic playGames(EvaluationController& machine, std::int64_t games, bool countsRules,
                              std::atomic<std::int64_t>& played) {
    SimulationStatistic statistic{.CountsRules = countsRules};
    while (statistic.Games < games) {
        // play() counts Games up, which ends the loop: 25,000 games run as batches of 10,000,
        // 10,000 and 5,000.
        const std::int64_t batch = std::min(games - statistic.Games, GAMES_BETWEEN_REPORTS);
        for (std::int64_t i = 0; i < batch; i++) {
            statistic.play(machine);
            if (const std::string report = machine.getSimulationData(); !report.empty()) std::puts(report.c_str());
        }
        played += batch;
    }
    return statistic;
}

}  // namespace

double SimulationStatistic::StandardError() const {
    const double games = static_cast<double>(Games);
    // The variance of a game's win, divided by the number of games. With 4 games, a SquaredWin of
    // 16 and a Return() of 1, it is the root of (4 - 1) / 4, about 0.87.
    return std::sqrt((SquaredWin / games - Return() * Return()) / games);
}

void SimulationStatistic::play(EvaluationController& machine) {
    machine.startEvaluation();
    double win = 0;
    bool hasNext = true;
    for (int spin = 0; hasNext; spin++) {
        SlotEvaluationData& data = *machine.doEvaluation(WAGER);
        const auto coins = static_cast<double>(data.TotalWin());
        if (spin == 0 && coins > 0) WinGames++;
        if (spin == 0 && data.HasNext) BonusGames++;
        // Where the first spin wins nothing, its triggers count for nothing either.
        if (CountsRules && (spin > 0 || coins > 0)) countRules(data, Wins);
        win += coins / WAGER;
        BonusWin += (coins - baseGameWin(data)) / WAGER;
        hasNext = data.HasNext;
        Spins++;
    }
    Games++;
    Win += win;
    // Squared for the whole game and not for each spin, because the spins of a game depend on one
    // another.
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
    for (const auto& [rule, wins] : other.Wins) {
        Wins[rule].TotalTimes += wins.TotalTimes;
        Wins[rule].TotalWin += wins.TotalWin;
    }
}

SimulationStatistic simulate(const SimulationOrder& order) {
    if (order.Seed) engine::Random::seedRun(*order.Seed);
    // Created one after the other, so that each gets the same seeds in every run.
    std::vector<std::unique_ptr<EvaluationController>> machines;
    for (int i = 0; i < order.Threads; i++) {
        machines.push_back(order.createMachine());
        machines.back()->activateSimulationMode();
    }
    std::atomic<std::int64_t> played = 0;
    // Declared after the machines and the counter, so destroyed before them. A future of
    // std::async waits for its thread then, so the threads end first even if get() throws.
    std::vector<std::future<SimulationStatistic>> workers;
    for (int i = 0; i < order.Threads; i++) {
        // The shares differ by one at most and add up exactly: 10 games on 3 threads are 3, 3 and
        // 4.
        const std::int64_t games = order.Games * (i + 1) / order.Threads - order.Games * i / order.Threads;
        workers.push_back(std::async(std::launch::async, [&machine = *machines[i], games, &order, &played] {
            return playGames(machine, games, order.CountsRules, played);
        }));
    }
    SimulationStatistic total;
    for (auto& worker : workers) {
        while (worker.wait_for(std::chrono::milliseconds(100)) != std::future_status::ready) {
            if (order.onProgress) order.onProgress(played);
        }
        // Merged in the order of the machines, not of finishing, so that rounding in the sums does
        // not vary between runs with the same seed and threads.
        total.add(worker.get());
    }
    return total;
}

}  // namespace Kelvra::Pyxa::Slots
