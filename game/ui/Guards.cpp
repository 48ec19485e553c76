#include "game/ui/Guards.h"

#include "app/session/ShellSignals.h"
#include "engine/base/Clock.h"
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

std::shared_ptr<Operation<std::shared_ptr<void>>> Guards::waitForTurn(std::string reason, double pause) {
    struct Turn {
        Guard popups, machine, end;
    };
    co_await until([this, pause] {
        const bool isInPlay = _slotServiceCommon && _slotServiceCommon->IsInPlay();
        return !_popups.IsLocked() && !isInPlay && Clock::seconds() >= _lastTurn + pause;
    });
    Guard end([this] { _lastTurn = Clock::seconds(); });
    co_return std::make_shared<Turn>(holdPopups(std::move(reason)), holdAutoSpin(), std::move(end));
}

}  // namespace Kelvra::Pyxa
