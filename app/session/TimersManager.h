#pragma once
#include "app/session/ServerTimeSubsystem.h"
#include "engine/base/Event.h"

namespace pyxa {

// Which of the server's clocks a countdown follows. Testers can move that of mini challenges.
enum class TimeCheatType { None, MiniChallenge };

// A countdown, such as that to the next bonus.
class Timer {
public:
    Event<std::int32_t> OnTimerElapsed;  // each time the whole seconds left have changed
    Event<> OnTimerFinished;             // once

    std::int32_t remainingSeconds() const;
    bool isExpired() const { return _remaining <= 0; }

private:
    friend class TimersManager;

    std::int64_t _expiredAt = 0, _longest = 0;  // milliseconds
    TimeCheatType _timeCheat = TimeCheatType::None;
    double _remaining = 0;  // seconds
};

// Runs all countdowns, by the time that really passes and by the server's clock whenever that is known anew. It asks
// for that clock shortly before one ends, and when the device's was set: mostly they are the same.
class TimersManager : public Service {
public:
    Event<> OnSetBack;  // the server's clock was: only the server knows how long everybody has to wait now

    std::shared_ptr<Timer> createNewTimer(std::int64_t timeRemainingMS, std::int64_t expiredAt,
                                          TimeCheatType timeCheat);

    void tickMS(std::int64_t ms) override;

protected:
    void construct() override;

private:
    void step(double seconds);
    void trySyncTimers();
    void onServerTime(const TimeResponseData& time);

    Inject<ServerTimeSubsystem> _serverTime{this};
    Inject<ServerTimeUpdatedSignal> _serverTimeUpdatedSignal{this};

    std::vector<std::shared_ptr<Timer>> _timers;
    std::int64_t _sinceStepMS = 0;
    std::int64_t _sinceSyncMS = 0;
    double _epoch = 0;  // of the clock that nobody sets, on the device's, when the server's was last heard of
};

}  // namespace pyxa
