/*
 * Polls once a frame until play has ended, then runs the subclass's routine.
 */
#include "game/ui/CommandExecutedNotInSpinMode.h"

namespace pyxa {
Routine CommandExecutedNotInSpinMode::exec_co() {
    while (_slotServiceCommon->isInPlay()) co_await nextFrame();
    // A local of the routine, so it also covers the final second and is let go on an error.
    const Guard machine = _guards->holdAutoSpin();
    co_await startExecutionNotInSpinMode();
    co_await seconds(1);
}

}  // namespace pyxa
