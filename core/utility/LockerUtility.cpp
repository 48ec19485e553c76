/*
 * Keeps one entry in a shared list for each lock held; a handle shares that list and takes out one
 * entry of its name.
 */
#include "core/utility/LockerUtility.h"

#include <algorithm>

namespace pyxa {

LockHandler& LockHandler::operator=(LockHandler other) noexcept {
    // The old lock moves into the parameter, whose destructor releases it.
    std::swap(_held, other._held);
    std::swap(_id, other._id);
    return *this;
}

void LockHandler::release() {
    if (!_held) return;
    _held->erase(std::ranges::find(*_held, _id));
    _held.reset();
}

LockHandler LockerUtility::addLock(std::string id) {
    _held->push_back(id);
    return LockHandler(_held, std::move(id));
}

}  // namespace pyxa
