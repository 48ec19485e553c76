#pragma once
#include "slots/engine/rules/Rules.h"

namespace pyxa {

// Which mathematics of a machine are meant: those of a bet, or those that some players are given.
struct Mathematics {
    const MachineEntry& Machine;
    std::int64_t Bet = 0;
    int Variant = 0;
    double TunedTimes = 1;
};

// The part of all bets that comes back to the players.
struct Return {
    double ToPlayer = 0;
    double Precision = 0;  // the truth lies that near in 95 of 100 cases; 0: nothing was left to chance
};

// Counts the first spin of a game over all stops, each as often as it comes, and plays only what chance adds to it:
// features, free spins, what reels hold. Where a machine has too many stops, those are counted together that show the
// same special symbols. The same machine gives the same answer on any number of threads. A third of the error takes
// nine times as long.
Return measureReturn(const Mathematics& mathematics, int threads, double wantedError = 0.0004);

// What its tables say and what a few games of each kind win, in one number: as long as that stays, so does the return.
std::uint64_t checksumOfPlay(const Mathematics& mathematics, int threads);

// At which bet a machine is measured: so high that rounding to whole coins is not felt. But some prizes are coins, and
// the fewer bets the higher these are.
std::int64_t measuredBet(const Rules& machine);

}  // namespace pyxa
