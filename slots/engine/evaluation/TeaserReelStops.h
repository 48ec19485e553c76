#pragma once
#include "slots/engine/evaluation/SlotEvaluationData.h"

namespace Kelvra::Pyxa::Slots {

// Near misses: stops that a machine shows in place of those of some losing spins.
class TeaserReelStops {
public:
    // One stop a reel: "10 10 9, 10 10 15".
    TeaserReelStops(std::size_t reelCount, double probability, std::string_view stops);

    // Puts a near miss on the reels if the spin won nothing and chance wants it; it still wins nothing. Whoever forced
    // the stops sees them as they are.
    void tease(SlotEvaluationData& data, engine::Random& chance);

private:
    double _probability;
    std::vector<std::vector<int>> _stops;
    engine::Random _randomizer;  // chooses among them
};

}  // namespace Kelvra::Pyxa::Slots
