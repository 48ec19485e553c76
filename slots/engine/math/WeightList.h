#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Random.h"

namespace pyxa {

// How often each entry of a list is drawn: the stops of a reel, the values of a coin, the outcomes of a wheel.
class WeightList {
public:
    WeightList(std::vector<int> weights);

    std::size_t size() const { return _weights.size(); }
    int operator[](std::size_t index) const { return _weights[index]; }
    std::int64_t sum() const { return _sum; }

    // The index at which the running sum of weights exceeds a uniform number below their sum.
    // -1 where every weight is 0.
    int draw(engine::Random& random) const {
        const std::uint32_t number = random.below(_sum);
        return number < _indexes.size() ? _indexes[number] : search(number);
    }

private:
    int search(std::uint32_t number) const;

    std::vector<int> _weights;
    std::uint32_t _sum = 0;
    std::vector<std::uint16_t> _indexes;  // the answer for each of the first numbers
    std::vector<std::uint32_t> _runningSums;
};

// What a feature draws, each value with its weight.
template <class T>
struct WeightedValues {
    std::vector<T> Values;
    WeightList Weights;
};

}  // namespace pyxa
