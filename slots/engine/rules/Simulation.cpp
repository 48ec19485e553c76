#include "slots/engine/rules/Simulation.h"

#include <atomic>
#include <chrono>
#include <cmath>
#include <future>

namespace Kelvra::Pyxa::Slots {
namespace {

constexpr std::int64_t GAMES_BETWEEN_REPORTS = 10'000;
constexpr double MOST_COMBINATIONS = 2'000'000;  // of stops; where there are more, games are simulated, too
constexpr std::int64_t WAGER = 1'000'000;        // so high that rounding to whole coins is not felt

void countRules(const Spin& spin, SimulationStatistic::RuleWins& rules) {
    for (const Combo& combo : spin.AllCombos()) {
        WinStatisticData* wins = rules.find(combo.RuleName);
        if (!wins) wins = &rules[std::string(combo.RuleName)];
        wins->TotalTimes++;
        wins->TotalWin += combo.Factor;
    }
}

SimulationStatistic playGames(Rules& machine, std::int64_t games, bool countsRules, std::atomic<std::int64_t>& played) {
    SimulationStatistic statistic{.CountsRules = countsRules};
    while (statistic.Games < games) {
        const std::int64_t batch = std::min(games - statistic.Games, GAMES_BETWEEN_REPORTS);
        for (std::int64_t i = 0; i < batch; i++) {
            statistic.play(machine);
        }
        played += batch;
    }
    return statistic;
}

bool canTryAllStops(const Rules& machine) {
    double combinations = 1;
    for (const SlotReel& reel : machine.Tables.context().Reels->Reels)
        combinations *= static_cast<double>(reel.Strip().size());
    const auto follows = [](const auto& part) { return part->followsFromStops(); };
    return combinations <= MOST_COMBINATIONS && std::ranges::all_of(machine.parts(), follows);
}

}  // namespace

double SimulationStatistic::StandardError() const {
    const double games = static_cast<double>(Games);
    return std::sqrt((SquaredWin / games - Return() * Return()) / games);
}

void SimulationStatistic::play(Rules& machine) {
    // Some prizes are coins, and the fewer bets the higher these are.
    const std::int64_t wager = machine.fromBet() > 0 ? machine.fromBet() : WAGER;
    const auto inBets = [=](std::int64_t coins) { return static_cast<double>(coins) / static_cast<double>(wager); };
    const Rules::Game game = machine.play(wager);
    const Spin& first = *game.front();
    const double firstWin = inBets(first.TotalWin());
    double bonusWin = first.FeaturesCombos().empty() ? 0 : firstWin - inBets(first.LineWin());
    double win = firstWin;
    for (const auto& spin : game.subspan(1)) {
        const double more = inBets(spin->TotalWin());
        win += more;
        bonusWin += more;
    }
    if (CountsRules) {
        for (const auto& spin : game) countRules(*spin, Wins);
    }
    WinGames += firstWin > 0;
    BonusGames += game.size() > 1;
    Spins += static_cast<std::int64_t>(game.size());
    Games++;
    Win += win;
    BonusWin += bonusWin;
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
    std::vector<std::unique_ptr<Rules>> machines;
    for (int i = 0; i < order.Threads; i++) {
        machines.push_back(std::make_unique<Rules>(order.Machine, order.Bet, order.Variant, order.TunedTimes));
        machines.back()->IsSimulation = true;
    }
    std::atomic<std::int64_t> played = 0;
    std::vector<std::future<SimulationStatistic>> workers;
    for (int i = 0; i < order.Threads; i++) {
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
        total.add(worker.get());
    }
    return total;
}

std::optional<double> returnOfAllStops(Rules& machine) {
    if (!canTryAllStops(machine)) return {};
    const std::vector<SlotReel>& reels = machine.Tables.context().Reels->Reels;
    std::vector<int> stops(reels.size());
    double toPlayer = 0;
    for (std::size_t reel = 0; reel < reels.size();) {
        double probability = 1;
        for (std::size_t i = 0; i < reels.size(); i++) {
            const WeightList& weights = reels[i].Weights;
            probability *= weights[static_cast<std::size_t>(stops[i])] / static_cast<double>(weights.sum());
        }
        machine.force({stops});
        const Rules::Game game = machine.play(1);
        if (game.size() != 1)
            throw std::logic_error(std::string(machine.Entry().Name) + " goes on after a single spin");
        toPlayer += probability * game.front()->TotalFactor();
        // The next combination, counted up like a number whose first digit changes fastest.
        for (reel = 0; reel < reels.size() && ++stops[reel] == static_cast<int>(reels[reel].Strip().size()); reel++)
            stops[reel] = 0;
    }
    return toPlayer;
}

}  // namespace Kelvra::Pyxa::Slots
