/*
 * Rolls a number from one value to another and shows it on labels. RollingParams gathers the
 * settings in a template; toCoroutine copies it, notes the time and returns a routine that asks
 * keepWaiting once a frame. Each question sets the value for the time elapsed, until the time is
 * up or finalizeRolling ends it early.
 */
#include "core/presentation/RollingMeter.h"

#include <cmath>

#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"

namespace pyxa {

bool WaitForRollingText::keepWaiting() {
    const double elapsed = World::current().time().now - _startTime;
    if (_isFinalized || elapsed >= _interval) {
        finalizeRolling();
        return false;
    }
    const auto from = static_cast<double>(_fromValue), to = static_cast<double>(_toValue);
    // The fraction is cut off: from 0 to 10 at 0.57 shows 5. An interval of 0 has already ended
    // above, so it never divides.
    setValue(static_cast<std::int64_t>(std::lerp(from, to, elapsed / _interval)));
    return true;
}

void WaitForRollingText::finalizeRolling() {
    _isFinalized = true;
    setValue(_toValue);
    // After an early end keepWaiting comes here once more and sets the end value again. The
    // callback was taken out the first time, so it runs only once.
    if (auto callback = std::exchange(_completeCallback, nullptr)) callback();
}

// The callback comes last, so that it may show the value in a way of its own.
void WaitForRollingText::setValue(std::int64_t value) {
    const std::string text = StringUtil::getPriceFormat(value);
    for (const auto& label : _labels) {
        if (label) label->setText(text);
    }
    if (_textValueChangedCallback) _textValueChangedCallback(value);
}

RollingParams& RollingParams::fromValue(std::int64_t value) {
    return _rolling._fromValue = value, *this;
}
RollingParams& RollingParams::toValue(std::int64_t value) {
    return _rolling._toValue = value, *this;
}
RollingParams& RollingParams::withTime(float seconds) {
    return _rolling._interval = seconds, *this;
}
RollingParams& RollingParams::withValueChangedCallback(std::function<void(std::int64_t)> callback) {
    return _rolling._textValueChangedCallback = std::move(callback), *this;
}
RollingParams& RollingParams::withCompleteCallback(std::function<void()> callback) {
    return _rolling._completeCallback = std::move(callback), *this;
}

Routine RollingParams::toCoroutine() {
    // A copy of its own for each routine, so the parameters can be changed or used again without
    // touching one that is running.
    auto rolling = std::make_shared<WaitForRollingText>(_rolling);
    // Time counts from here, not from when the routine is first run.
    rolling->_startTime = World::current().time().now;
    _waitForRollingText = rolling;
    // Passed as a parameter, not captured: the coroutine keeps its parameters, while the lambda
    // itself is gone after this statement.
    return [](auto rolling) -> Routine {
        while (rolling->keepWaiting()) co_await nextFrame();
    }(rolling);
}

void RollingParams::finalizeRolling() {
    if (auto rolling = _waitForRollingText) rolling->finalizeRolling();  // its callback may begin a new one
}

}  // namespace pyxa
