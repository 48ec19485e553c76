#pragma once
#include <string>

#include "engine/base/Clock.h"

namespace pyxa {

namespace TimeUtil {

// What is left of an offer or a bonus: "1d 2h", "5h 7m", "12m", "45s". Only the two largest units count.
std::string toTimerFormat(engine::TimeSpan value);

}  // namespace TimeUtil

// Moments as the server and the analytics count them: from the first of January 1970.
namespace DateTimeUtil {

std::int64_t timestamp();  // milliseconds on the wall clock of the player's own time zone

constexpr std::int64_t maxSessionTimeInMS = 28'800'000;  // eight hours

}  // namespace DateTimeUtil

}  // namespace pyxa
