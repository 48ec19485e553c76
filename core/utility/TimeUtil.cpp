/*
 * Writes a span of time as a short text and gives the present moment in whole milliseconds.
 */
#include "core/utility/TimeUtil.h"

#include "engine/base/Format.h"

namespace pyxa {

using std::chrono::floor;
using std::chrono::milliseconds;
using std::chrono::seconds;

// A second unit of zero is left out and not replaced by a smaller one: 90,061 seconds are "1d 1h",
// but 86,460 are just "1d". Fractions of a second are cut.
std::string TimeUtil::toTimerFormat(engine::TimeSpan value) {
    const auto total = std::chrono::duration_cast<seconds>(value).count();
    const auto days = total / 86400, hours = total / 3600 % 24, minutes = total / 60 % 60;
    if (days > 0) return engine::format(hours > 0 ? "{0}d {1}h" : "{0}d", {days, hours});
    if (hours > 0) return engine::format(minutes > 0 ? "{0}h {1}m" : "{0}h", {hours, minutes});
    return minutes > 0 ? engine::format("{0}m", {minutes}) : engine::format("{0}s", {total % 60});
}

std::int64_t DateTimeUtil::timestamp() {
    return floor<milliseconds>(engine::Clock::now()).time_since_epoch().count();
}

}  // namespace pyxa
