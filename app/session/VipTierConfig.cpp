/*
 * Finds tiers by their index in the server's list. Lookups go through tiers(), which throws while
 * the list is empty, so size() - 1 can't wrap around.
 */
#include "app/session/VipTierConfig.h"

#include <stdexcept>

namespace pyxa {

const std::vector<VipTierRecord>& VipTierConfig::tiers() const {
    if (!isInitialized()) throw std::runtime_error("Vip tier config used but it is not initialized before");
    return _tiers;
}

// The highest tier that is reached, even if the server's bounds aren't in order.
VipTier VipTierConfig::vipTierFromPoints(std::int64_t vipPoints) const {
    std::size_t tier = tiers().size() - 1;
    while (tier > 0 && vipPoints < _tiers[tier].LowerBound) tier--;
    return static_cast<VipTier>(tier);
}

VipTierConfig::Points VipTierConfig::pointsOf(VipTier tier) const {
    // A tier past the list is taken for the last one: of five records, index 5 becomes 4, and both
    // ends are that record's bound.
    const std::size_t at = std::min(static_cast<std::size_t>(tier), tiers().size() - 1);
    const std::int64_t start = at == 0 ? 0 : _tiers[at].LowerBound;
    return {start, at + 1 < _tiers.size() ? _tiers[at + 1].LowerBound : start};
}

const VipTierRecord& VipTierConfig::recordOf(VipTier tier) const {
    const auto at = static_cast<std::size_t>(tier);
    // Here a tier past the list gets the first record instead.
    return tiers()[at < _tiers.size() ? at : 0];
}

}  // namespace pyxa
