#include "app/session/TimersManager.h"

#include <algorithm>
#include <cmath>

namespace pyxa {
namespace {

constexpr std::int64_t UPDATE_TIMERS_INTERVAL_MS = 500;
constexpr std::int64_t SYNC_THRESHOLD_S = 10;

}  // namespace

std::int32_t Timer::remainingSeconds() const {
    constexpr float longest = 2e9F;  // an offer without an end has one in some century
    return static_cast<std::int32_t>(std::clamp(std::nearbyint(_remaining), 0.0F, longest));  // halves go to the even
}

void TimersManager::construct() {
    _serverTimeUpdatedSignal->addListener<&TimersManager::onServerTime>(*this);
    _sinceSyncMS = SYNC_THRESHOLD_S * 1000;
}

std::shared_ptr<Timer> TimersManager::createNewTimer(std::int64_t timeRemainingMS, std::int64_t expiredAt,
                                                     TimeCheatType timeCheat) {
    auto timer = _timers.emplace_back(std::make_shared<Timer>());
    timer->_expiredAt = expiredAt;
    timer->_timeCheat = timeCheat;
    timer->_remaining = static_cast<float>(timeRemainingMS / 1000);
    return timer;
}

void TimersManager::tickMS(std::int64_t ms) {
    _sinceSyncMS += ms;
    _sinceStepMS = _timers.empty() ? 0 : _sinceStepMS + ms;
    if (_sinceStepMS < UPDATE_TIMERS_INTERVAL_MS) return;
    step(static_cast<float>(std::exchange(_sinceStepMS, 0)) / 1000);
    trySyncTimers();
}

// Listeners may begin new countdowns meanwhile: these wait for the next step.
void TimersManager::step(float seconds) {
    const auto timers = _timers;
    for (const auto& timer : timers) {
        const std::int32_t before = timer->remainingSeconds();
        timer->_remaining -= seconds;
        if (timer->remainingSeconds() != before) timer->OnTimerElapsed(timer->remainingSeconds());
    }
    for (const auto& timer : timers) {
        if (timer->remainingSeconds() > 0) continue;
        timer->_remaining = 0;
        std::erase(_timers, timer);
        timer->OnTimerFinished();
    }
}

void TimersManager::trySyncTimers() {
    const auto endsSoon = [](const auto& timer) { return timer->remainingSeconds() <= SYNC_THRESHOLD_S; };
    if (_sinceSyncMS < SYNC_THRESHOLD_S * 1000 || std::ranges::none_of(_timers, endsSoon)) return;
    _sinceSyncMS = 0;
    _serverTime->updateTime();
}

void TimersManager::onServerTime(const TimeResponseData& time) {
    for (const auto& timer : _timers) {
        const bool isOther = timer->_timeCheat == TimeCheatType::MiniChallenge && !time.FeaturesTime.empty();
        const std::int64_t now = isOther ? time.FeaturesTime.front().Value : time.ServerTime;
        timer->_remaining = static_cast<float>((timer->_expiredAt - now) / 1000);
    }
}

}  // namespace pyxa
