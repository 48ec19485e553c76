/*
 * Counts all timers down in steps of at least half a second and corrects them by the server's
 * time. tickMS gathers time, step lowers the timers and tells their listeners, and trySyncTimers
 * asks for the server's clock when that is of use. The answer comes back through the signal to
 * onServerTime, which sets each timer anew.
 */
#include "app/session/TimersManager.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"

namespace pyxa {
namespace {

constexpr std::int64_t UPDATE_TIMERS_INTERVAL_MS = 500;
constexpr std::int64_t SYNC_THRESHOLD_S = 10;

// The device's time less a running count of seconds. It stays the same until somebody sets the
// clock: an hour forward adds 3600.
double epoch() {
    return std::chrono::duration<double>(Clock::utcNow().time_since_epoch()).count() - Clock::seconds();
}

}  // namespace

std::int32_t Timer::remainingSeconds() const {
    constexpr double longest = 2e9;                      // an offer without an end has one in some century
    // Rounds halves down: 9.5 and 9.0 both give 9, and 8.5 gives 8. So a timer is over with half a
    // second left.
    const double nearest = std::ceil(_remaining - 0.5);  // each lasts for two steps, also where these meet the halves
    return static_cast<std::int32_t>(std::clamp(nearest, 0.0, longest));
}

void TimersManager::construct() {
    _serverTimeUpdatedSignal->addListener<&TimersManager::onServerTime>(*this);
    // Starts as if the last request were long ago, so the first one needn't wait.
    _sinceSyncMS = SYNC_THRESHOLD_S * 1000;
    _epoch = epoch();
}

std::shared_ptr<Timer> TimersManager::createNewTimer(std::int64_t timeRemainingMS, std::int64_t expiredAt,
                                                     TimeCheatType timeCheat) {
    auto timer = _timers.emplace_back(std::make_shared<Timer>());
    timer->_expiredAt = expiredAt;
    timer->_longest = timeRemainingMS;
    timer->_timeCheat = timeCheat;
    timer->_remaining = static_cast<double>(timeRemainingMS / 1000);
    return timer;
}

void TimersManager::tickMS(std::int64_t ms) {
    _sinceSyncMS += ms;
    // Stays at zero without timers, so that a new one isn't charged for time before it began.
    _sinceStepMS = _timers.empty() ? 0 : _sinceStepMS + ms;
    if (_sinceStepMS < UPDATE_TIMERS_INTERVAL_MS) return;
    step(static_cast<double>(std::exchange(_sinceStepMS, 0)) / 1000);
    trySyncTimers();
}

// Listeners may begin new countdowns meanwhile: these wait for the next step.
void TimersManager::step(double seconds) {
    const auto timers = _timers;
    for (const auto& timer : timers) {
        const std::int32_t before = timer->remainingSeconds();
        timer->_remaining -= seconds;
        if (timer->remainingSeconds() != before) timer->OnTimerElapsed(timer->remainingSeconds());
    }
    // A loop of its own, so all changes of seconds are told before the first timer finishes.
    for (const auto& timer : timers) {
        if (timer->remainingSeconds() > 0) continue;
        timer->_remaining = 0;
        // Taken out before its event, so it can't finish twice.
        std::erase(_timers, timer);
        timer->OnTimerFinished();
    }
}

void TimersManager::trySyncTimers() {
    const auto endsSoon = [](const auto& timer) { return timer->remainingSeconds() <= SYNC_THRESHOLD_S; };
    const bool isClockSet = std::abs(epoch() - _epoch) > SYNC_THRESHOLD_S;
    const bool isOfUse = isClockSet || std::ranges::any_of(_timers, endsSoon);
    if (_sinceSyncMS < SYNC_THRESHOLD_S * 1000 || !isOfUse) return;
    // Counted from the request, not the answer: after a failure the next one comes ten seconds
    // later at the earliest.
    _sinceSyncMS = 0;
    _serverTime->updateTime();
}

// Whoever sets the clock back waits no longer than at first: the server sees to that, too.
void TimersManager::onServerTime(const TimeResponseData& time) {
    _epoch = epoch();
    bool isSetBack = false;
    for (const auto& timer : _timers) {
        const bool isOther = timer->_timeCheat == TimeCheatType::MiniChallenge && !time.FeaturesTime.empty();
        const std::int64_t now = isOther ? time.FeaturesTime.front().Value : time.ServerTime;
        const double left = static_cast<double>(timer->_expiredAt - now) / 1000;
        // Compared before the cap below shortens the wait. With 30 seconds left here, 45 by the
        // server's clock means it was set back; 38 is within the tolerance.
        isSetBack = isSetBack || left > timer->_remaining + SYNC_THRESHOLD_S;
        // No wait exceeds the first one: with _longest at 60000 and 90000 left, the end moves to
        // 60 seconds from now.
        timer->_expiredAt = std::min(timer->_expiredAt, now + timer->_longest);
        timer->_remaining = static_cast<double>((timer->_expiredAt - now) / 1000);
    }
    // Once for all timers, when each has its new time.
    if (isSetBack) OnSetBack();
}

}  // namespace pyxa
