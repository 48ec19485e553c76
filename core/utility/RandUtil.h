#pragma once
#include <utility>

#include "engine/base/Random.h"

namespace Kelvra::Zimbre::RandUtil {

template <class List>
void shuffle(List& list) {
    engine::Random random;
    for (auto n = static_cast<std::uint32_t>(list.size()); n > 1; n--) std::swap(list[random.below(n)], list[n - 1]);
}

// The share of heads among so many flips of a fair coin.
inline float coinFlip(int flips) {
    engine::Random random;
    int heads = 0;
    for (int i = 0; i < flips; i++) heads += random.between(0, 2);
    return static_cast<float>(heads) / static_cast<float>(flips);
}

}  // namespace Kelvra::Zimbre::RandUtil
