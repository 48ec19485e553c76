#include "game/ui/Guards.h"

#include "app/session/ShellSignals.h"
#include "slots/services/ISlotServiceCommon.h"

namespace Kelvra::Pyxa {

Guard Guards::lockScreen(bool isSeen) {
    _uiLockingOperationSignal->dispatch({.IsShow = true, .IsTransparent = !isSeen});
    return Guard([this] { _uiLockingOperationSignal->dispatch({.IsShow = false}); });
}

Guard Guards::holdAutoSpin() {
    if (!_slotServiceCommon) return {};
    _slotServiceCommon->incAutospinLocker();
    return Guard([this] { _slotServiceCommon->decAutospinLocker(); });
}

Guard Guards::holdPopups(std::string reason) {
    return Guard([lock = std::make_shared<LockHandler>(_popups.addLock(std::move(reason)))] { lock->release(); });
}

}  // namespace Kelvra::Pyxa
