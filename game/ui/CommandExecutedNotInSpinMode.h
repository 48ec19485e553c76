#pragma once
#include "core/commands/Command.h"
#include "game/ui/Guards.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {

// Shows something that may not disturb a game: it waits for the end of the one that is played, and the machine doesn't
// go on by itself until one second after the work is done, however it ends.
class CommandExecutedNotInSpinMode : public RetainedCommand {
protected:
    virtual Routine startExecutionNotInSpinMode() = 0;  // ends when the dialog has gone

    Inject<Guards> _guards{this};

private:
    Routine exec_co() final;

    Inject<ISlotServiceCommon> _slotServiceCommon{this};
};

}  // namespace pyxa
