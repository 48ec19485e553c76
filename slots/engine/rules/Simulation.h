#pragma once
#include <functional>

#include "slots/engine/rules/Rules.h"

namespace pyxa {

// How often one rule or prize won, and how much in multiples of the bet.
struct WinStatisticData {
    std::int64_t TotalTimes = 0;
    double TotalWin = 0;
};

// A game that has won less than nothing, or so much that somebody should look at it.
struct DoubtfulGame {
    double Win = 0;                       // in bets
    std::vector<std::vector<int>> Stops;  // of each spin
};

// What a number of simulated games won, in multiples of the bet.
struct SimulationStatistic {
    std::int64_t Games = 0;
    std::int64_t Spins = 0;       // with free spins and respins
    std::int64_t WinGames = 0;    // whose first spin won
    std::int64_t BonusGames = 0;  // that went on after it
    double Win = 0;
    double BonusWin = 0;    // of it, won by features and in bonus games
    double SquaredWin = 0;  // sum of the squares of each game's win

    using RuleWins = engine::OrderedMap<std::string, WinStatisticData>;
    RuleWins Wins;                       // by the names of the rules
    bool CountsRules = false;            // fills them, which takes its time
    std::vector<DoubtfulGame> Doubtful;  // the first few

    double Return() const { return Win / static_cast<double>(Games); }
    double bonusReturn() const { return BonusWin / static_cast<double>(Games); }
    double hitRate() const { return static_cast<double>(WinGames) / static_cast<double>(Games); }
    double bonusHitRate() const { return static_cast<double>(BonusGames) / static_cast<double>(Games); }
    double standardError() const;  // of the return

    void play(Rules& machine);  // one whole game, which can be looked at afterwards
    void add(const SimulationStatistic& other);
};

struct SimulationOrder {
    const MachineEntry& Machine;
    std::int64_t Games = 0;
    int Threads = 1;                                     // each with a machine of its own
    std::optional<std::uint64_t> Seed;                   // the same seed on as many threads wins the same
    std::function<void(std::int64_t games)> onProgress;  // called now and then with the games played so far
    bool CountsRules = false;
    std::int64_t Bet = 0;   // by whose rules the games are played
    int Variant = 0;        // the same
    double TunedTimes = 1;  // the same
};
SimulationStatistic simulate(const SimulationOrder& order);

}  // namespace pyxa
