/*
 * Checks weights and finds the entry that a number below their sum falls on, with the answers for
 * up to the first 4096 numbers worked out ahead.
 */
#include "slots/engine/math/WeightList.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

namespace pyxa {
namespace {

constexpr std::uint32_t MOST_INDEXES = 4096;

}  // namespace

WeightList::WeightList(std::vector<int> weights) : _weights(std::move(weights)) {
    std::int64_t sum = 0;
    for (int weight : _weights) {
        if (weight < 0) throw std::invalid_argument("A weight is negative: " + std::to_string(weight));
        sum += weight;
        if (sum > std::numeric_limits<std::int32_t>::max()) throw std::invalid_argument("Weights add up to too much");
        _runningSums.push_back(static_cast<std::uint32_t>(sum));
    }
    _sum = static_cast<std::uint32_t>(sum);
    for (std::uint32_t number = 0; number < std::min(_sum, MOST_INDEXES); number++) {
        _indexes.push_back(static_cast<std::uint16_t>(search(number)));
    }
}

int WeightList::search(std::uint32_t number) const {
    if (_weights.empty()) throw std::invalid_argument("There is nothing to draw from an empty table");
    // Weights 3, 0, 2 have the running sums 3, 3, 5: numbers 0 to 2 give 0, while 3 and 4 give 2,
    // so an entry of weight 0 is never hit. From 5 on it is -1.
    auto at = std::ranges::upper_bound(_runningSums, number);
    return at == _runningSums.end() ? -1 : static_cast<int>(at - _runningSums.begin());
}

}  // namespace pyxa
