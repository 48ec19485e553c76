#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

namespace pyxa {

// Where a wanted bet stands among those that a machine offers: the first level that is not below it, or the last.
inline int getClosestBetLevelIndexGreaterOrEqual(std::int64_t value, const std::vector<std::int64_t>& betLevels) {
    const auto at = std::ranges::lower_bound(betLevels, value);
    return static_cast<int>(at == betLevels.end() ? betLevels.size() : at - betLevels.begin() + 1) - 1;
}

}  // namespace pyxa
