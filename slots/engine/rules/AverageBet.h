#pragma once
#include <cstdint>

#include "engine/base/Members.h"
#include "engine/base/Random.h"

namespace pyxa {

// The average of the bets that have gathered a prize. It is paid at this one, so that nobody gathers it with small bets
// and takes it with a large one.
class AverageBet {
public:
    void count(std::int64_t bet);
    // A multiple of 50, up or down by chance, so that it is right on average. Small ones stay as they are.
    std::int64_t rounded(engine::Random& random) const;

    void members(engine::Members& m) { m("AvgBet", _average)("SpinCount", _bets); }
    void check();  // after they were restored

private:
    double _average = 0;
    std::int64_t _bets = 0;
};

}  // namespace pyxa
