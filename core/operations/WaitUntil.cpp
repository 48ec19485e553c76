/*
 * Ends a wait once its predicate holds or the world's time reaches a deadline fixed at
 * construction.
 */
#include "core/operations/WaitUntil.h"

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
    // Tested first: at the deadline the predicate isn't called, and the wait counts as timed out.
    _isTimeout = now() >= _deadline;
    return _isTimeout || _predicate();
}

}  // namespace pyxa
