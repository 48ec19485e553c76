/*
 * Reads sets of stops from text and, after a losing spin, turns the reels to a random one of them.
 * Only stops change, so wins must be final before.
 */
#include "slots/engine/evaluation/TeaserReelStops.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots {

TeaserReelStops::TeaserReelStops(std::size_t reelCount, double probability, std::string_view stops)
    : _probability(probability) {
    for (std::string_view text : split(stops, ",\n")) {
        std::vector<int>& set = _stops.emplace_back();
        for (std::string_view stop : split(text)) set.push_back(wholeNumber(stop));
        if (set.size() != reelCount || std::ranges::min(set) < 0) throw std::invalid_argument("Invalid reel stops set");
    }
}

void TeaserReelStops::tease(SlotEvaluationData& data, engine::Random& chance) {
    // The tolerance absorbs rounding errors in the summed factors. Chance is asked last, so forced
    // and winning spins use up no random number.
    if (data.IsForced || std::abs(data.TotalFactor) > 1e-6 || chance.real() >= _probability) return;
    const std::vector<int>& stops = _stops[_randomizer.below(static_cast<std::uint32_t>(_stops.size()))];
    for (std::size_t reel = 0; reel < stops.size(); reel++) data.ReelsData()[reel]->setTargetStop(stops[reel]);
}

}  // namespace Kelvra::Pyxa::Slots
