/*
 * Waits until no game is in play, then locks autospin around the derived command's dialog;
 * cleanUp() releases the lock.
 */
#include "slots/services/CommandExecutedNotInSpinMode.h"

#include "slots/services/ISlotServiceCommon.h"

namespace Kelvra::Pyxa {

Routine CommandExecutedNotInSpinMode::work() {
    _isClosed = false;
    if (_slotServiceCommon->IsInPlay()) co_await until([this] { return !_slotServiceCommon->IsInPlay(); });
    _slotServiceCommon->incAutospinLocker();
    _isHolding = true;
    co_await startExecutionNotInSpinMode();
    co_await until([this] { return _isClosed; });
    co_await seconds(1);
}

void CommandExecutedNotInSpinMode::cleanUp() {
    // Clearing the flag releases the lock once at most, and not at all if work() ended before
    // taking it.
    if (std::exchange(_isHolding, false)) _slotServiceCommon->decAutospinLocker();
}

}  // namespace Kelvra::Pyxa
