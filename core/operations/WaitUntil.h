#pragma once
#include <functional>

#include "core/operations/Operation.h"
#include "engine/scene/Wait.h"

namespace pyxa {

// Waits until a condition holds, but not beyond a time-out in seconds of game time. Awaiting it tells whether it did.
//
//   if (!co_await WaitUntilWithTimeout([&] { return dialog->isClosed(); }, 30)) dialog->dismiss();
class WaitUntilWithTimeout : public Wait {
public:
    WaitUntilWithTimeout(std::function<bool()> predicate, double timeOutS);

    bool isTimeout() const { return _isTimeout; }
    bool isOver() override;
    bool await_resume() {
        Wait::await_resume();
        return !_isTimeout;
    }

private:
    std::function<bool()> _predicate;
    double _deadline;
    bool _isTimeout = false;
};

// The same for work that may never end: a server that is silent, a picture that doesn't come.
//
//   const auto reply = _api->ask(calls::getMapConfig);
//   if (!co_await within(10, reply)) giveUp();
inline WaitUntilWithTimeout within(double seconds, std::shared_ptr<Operation<>> work) {
    return {[work = std::move(work)] { return work->isDone(); }, seconds};
}

}  // namespace pyxa
