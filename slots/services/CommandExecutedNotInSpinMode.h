#pragma once
#include "core/commands/Command.h"

namespace Kelvra::Pyxa {

class ISlotServiceCommon;

// Base of commands that show a dialog: it waits for the end of a running game, and no machine spins by itself until a
// second after the dialog has closed.
class CommandExecutedNotInSpinMode : public Command {
protected:
    virtual Routine startExecutionNotInSpinMode() = 0;
    void continueAutoSpin() { _isClosed = true; }  // the dialog has closed, or didn't come up

private:
    void startExecution() final { retainFor(work()); }
    Routine work();
    void cleanUp() final;

    Inject<ISlotServiceCommon> _slotServiceCommon{this};

    bool _isClosed = false;
    bool _isHolding = false;
};

}  // namespace Kelvra::Pyxa
