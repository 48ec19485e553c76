/*
 * Answers what time it is, from the system's clocks or, while a StoppedClock lives, from the one
 * shared state that it sets up. Readers take a copy of that state under the mutex and then work
 * without the lock.
 */
#include "engine/base/Clock.h"

#include <ctime>
#include <mutex>
#include <optional>
#include <stdexcept>

namespace engine {
namespace {

using std::chrono::duration;

struct Stopped {
    double seconds;
    UtcTime now;
    std::chrono::minutes zone;
};

std::mutex mutex;
std::optional<Stopped> stopped;

std::optional<Stopped> whereStopped() {
    std::lock_guard lock(mutex);
    return stopped;
}

// This clock goes on while the computer sleeps, as bonuses do.
std::chrono::nanoseconds sinceBoot() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

double runningSeconds() {
    // The first call sets the zero point, so the count begins near 0.
    static const auto start = sinceBoot();
    return duration<double>(sinceBoot() - start).count();
}

// The offset from UTC that holds at the given moment, so summer time follows that date and not
// today's.
std::chrono::seconds deviceZone(UtcTime at) {
    std::time_t time = std::chrono::system_clock::to_time_t(at);
    std::tm local{};
    localtime_r(&time, &local);
    return std::chrono::seconds(local.tm_gmtoff);
}

}  // namespace

double Clock::seconds() {
    auto at = whereStopped();
    return at ? at->seconds : runningSeconds();
}

UtcTime Clock::utcNow() {
    auto at = whereStopped();
    return at ? at->now : std::chrono::time_point_cast<TimeSpan>(std::chrono::system_clock::now());
}

LocalTime Clock::now() {
    if (auto at = whereStopped()) return LocalTime(at->now.time_since_epoch() + at->zone);
    UtcTime now = utcNow();
    return LocalTime(now.time_since_epoch() + deviceZone(now));
}

StoppedClock::StoppedClock(UtcTime now, std::chrono::minutes zone) {
    // Read before locking, because Clock::seconds() takes the same mutex, which isn't recursive.
    // The count stands still at the value it had reached.
    double seconds = Clock::seconds();
    std::lock_guard lock(mutex);
    // A constructor that throws runs no destructor, so the state of the first StoppedClock stays.
    if (stopped) throw std::runtime_error("The clock is stopped already");
    stopped = {seconds, now, zone};
}

StoppedClock::~StoppedClock() {
    std::lock_guard lock(mutex);
    stopped.reset();
}

bool StoppedClock::exists() {
    return whereStopped().has_value();
}

// Needs a living StoppedClock. It moves both times together, while setDevice moves only the
// device's.
void StoppedClock::advance(TimeSpan by) {
    std::lock_guard lock(mutex);
    stopped->seconds += duration<double>(by).count();
    stopped->now += by;
}

void StoppedClock::setDevice(UtcTime now) {
    std::lock_guard lock(mutex);
    stopped->now = now;
}

}  // namespace engine
