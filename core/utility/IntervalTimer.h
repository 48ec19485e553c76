#pragma once

namespace Kelvra::Zimbre {

// Tells its owner, who passes it the time of each frame, when the next interval is over.
class IntervalTimer {
public:
    explicit IntervalTimer(float interval) : _timerInterval(interval) {}

    void setInterval(float interval) { *this = IntervalTimer(interval); }

    // True at most once for each call; what is left over counts towards the next interval.
    bool update(float delta) {
        _trackingTime += delta;
        if (_timerInterval > _trackingTime) return false;
        _trackingTime -= _timerInterval;
        return true;
    }

private:
    float _timerInterval;
    float _trackingTime = 0;
};

}  // namespace Kelvra::Zimbre
