/*
 * Shuffles a list in place, from its end forward, swapping each place with a drawn one.
 */
#pragma once
#include <utility>

#include "engine/base/Random.h"

namespace pyxa::RandUtil {

template <class List>
void shuffle(List& list) {
    engine::Random random;
    for (auto n = static_cast<std::uint32_t>(list.size()); n > 1; n--) std::swap(list[random.below(n)], list[n - 1]);
}

}  // namespace pyxa::RandUtil
