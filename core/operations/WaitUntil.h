#pragma once
#include <functional>

#include "core/operations/Namespaces.h"
#include "core/utility/LockerUtility.h"
#include "engine/scene/Wait.h"

namespace Kelvra::Zimbre {

// Waits until a condition holds, but not beyond a time-out in seconds of game time. IsTimeout tells what ended it.
//
//   WaitUntilWithTimeout answer([&] { return dialog->IsClosed(); }, 30);
//   co_await answer;
//   if (answer.IsTimeout()) dialog->Dismiss();
class WaitUntilWithTimeout : public Wait {
public:
    WaitUntilWithTimeout(std::function<bool()> predicate, double timeOutS);

    bool IsTimeout() const { return _isTimeout; }
    bool isOver() override;

private:
    std::function<bool()> _predicate;
    double _deadline;
    bool _isTimeout = false;
};

// Waits while a locker holds any lock. A time-out of 0 waits without limit.
class WaitUntilUnlocked : public Wait {
public:
    WaitUntilUnlocked(const LockerUtility& locker, double timeOutS);

    bool IsTimeout() const;
    bool isOver() override { return IsTimeout() || !_locker.IsLocked(); }

private:
    const LockerUtility& _locker;
    double _deadline;
};

}  // namespace Kelvra::Zimbre
