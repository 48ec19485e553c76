/*
 * Runs a command's routine once the machine is out of play, and holds autospins back until a
 * second after it has ended.
 */
#include "app/ui/CommandExecutedNotInSpinMode.h"

namespace Kelvra::Pyxa {
namespace {

struct AutoSpinLock {
    ISlotServiceCommon& slots;

    explicit AutoSpinLock(ISlotServiceCommon& service) : slots(service) { slots.incAutospinLocker(); }
    AutoSpinLock(const AutoSpinLock&) = delete;
    ~AutoSpinLock() { slots.decAutospinLocker(); }
};

}  // namespace

Routine CommandExecutedNotInSpinMode::exec_co() {
    while (_slotServiceCommon->IsInPlay()) co_await nextFrame();
    // There is no co_await between the last IsInPlay() check and this line, so no frame can start
    // a game in between. The destructor gives the lock back even if the coroutine is destroyed
    // early.
    const AutoSpinLock lock(*_slotServiceCommon);
    co_await startExecutionNotInSpinMode();
    co_await seconds(1);
}

}  // namespace Kelvra::Pyxa
