#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Wait.h"
#include "engine/ui/Label.h"

namespace pyxa {

using namespace engine;

// A number on its way from one value to another, as labels show it. Each question whether to go on waiting moves it.
class WaitForRollingText : public Waitable {
public:
    bool keepWaiting() override;
    void finalizeRolling();  // jumps to the end

private:
    friend class RollingParams;
    void setValue(std::int64_t value);

    std::vector<Ref<Label>> _labels;
    std::int64_t _fromValue = 0;
    std::int64_t _toValue = 0;
    double _interval = 1;
    double _startTime = 0;
    bool _isFinalized = false;
    std::function<void(std::int64_t)> _textValueChangedCallback;
    std::function<void()> _completeCallback;
};

// Lets a win, a prize or a counter roll to its value:
//
//   start(RollingMeter::doRoll(_winTexts).toValue(win).withTime(_counterDuration).toCoroutine());
//
// The routine may be awaited as well. Whoever keeps the parameters can end the rolling early: finalizeRolling.
class RollingParams {
public:
    explicit RollingParams(std::vector<Ref<Label>> labels = {}) { _rolling._labels = std::move(labels); }

    RollingParams& fromValue(std::int64_t value);  // otherwise 0
    RollingParams& toValue(std::int64_t value);
    RollingParams& withTime(float seconds);                                               // otherwise one second
    RollingParams& withValueChangedCallback(std::function<void(std::int64_t)> callback);  // each frame
    RollingParams& withCompleteCallback(std::function<void()> callback);                  // once

    Routine toCoroutine();
    void finalizeRolling();

private:
    WaitForRollingText _rolling;                              // as it will begin
    std::shared_ptr<WaitForRollingText> _waitForRollingText;  // the one that was made last
};

namespace RollingMeter {

inline RollingParams doRoll(std::vector<Ref<Label>> labels) {
    return RollingParams(std::move(labels));
}
inline RollingParams doRoll(Ref<Label> label) {
    return RollingParams({std::move(label)});
}

}  // namespace RollingMeter

}  // namespace pyxa
