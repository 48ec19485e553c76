#include "core/operations/WaitUntil.h"

#include <limits>

#include "engine/scene/World.h"

namespace pyxa {
namespace {

double now() {
    return World::current().time().now;
}

}  // namespace

WaitUntilWithTimeout::WaitUntilWithTimeout(std::function<bool()> predicate, double timeOutS)
    : _predicate(std::move(predicate)), _deadline(now() + timeOutS) {}

bool WaitUntilWithTimeout::isOver() {
    _isTimeout = now() >= _deadline;
    return _isTimeout || _predicate();
}

WaitUntilUnlocked::WaitUntilUnlocked(const LockerUtility& locker, double timeOutS)
    : _locker(locker), _deadline(timeOutS > 0 ? now() + timeOutS : std::numeric_limits<double>::infinity()) {}

bool WaitUntilUnlocked::isTimeout() const {
    return now() >= _deadline;
}

}  // namespace pyxa
