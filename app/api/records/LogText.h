#pragma once
#include <string>

#include "engine/base/Members.h"

namespace pyxa {

// A record as logs print it: "[Resource: Key=credits, Value=5]". What opens a player's account is masked.
std::string logText(engine::Field field);

template <engine::Record T>
std::string logText(const T& record) {
    return logText(engine::Field::of(const_cast<T&>(record)));
}

}  // namespace pyxa
