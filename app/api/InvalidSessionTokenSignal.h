#pragma once
#include <optional>
#include <string>

#include "core/signals/Signal.h"

namespace pyxa {

// The server no longer knows the session in which a call was made.
struct SessionTokenExpiredSignalArgs {
    std::optional<std::string> ExpiredToken;  // that the call carried
    std::int64_t ErrorCode = 0;
};
struct InvalidSessionTokenSignal : Signal<SessionTokenExpiredSignalArgs> {};

}  // namespace pyxa
