#pragma once
#include <chrono>

namespace engine {

using TimeSpan = std::chrono::microseconds;
using UtcTime = std::chrono::sys_time<TimeSpan>;
using LocalTime = std::chrono::local_time<TimeSpan>;

// The time outside the game, which goes on while the game pauses. From any thread.
class Clock {
public:
    static double seconds();  // since the program first asked; never goes back
    static UtcTime utcNow();  // the device's clock, which the player can set
    static LocalTime now();   // the same in the device's time zone
};

// While it lives the clock stands still and is moved by hand, or by the frames of a run that is faster than the world.
class StoppedClock {
public:
    explicit StoppedClock(UtcTime now = UtcTime(std::chrono::seconds(1'700'000'000)), std::chrono::minutes zone = {});
    ~StoppedClock();
    StoppedClock(const StoppedClock&) = delete;

    static bool exists();
    static void advance(TimeSpan by);
    void setDevice(UtcTime now);  // as if the player set the device's clock: Clock::seconds() doesn't change
};

}  // namespace engine
