#pragma once
#include "core/commands/Command.h"
#include "core/signals/FrameworkSignals.h"

namespace pyxa {

// Notes that a widget could not be shown for want of its assets.
class BaseGameWidgetErrorHandlerCommand : public Command {
    Argument<BaseGameUIWidgetErrorArgs> _args{this};
    void startExecution() override;
};

}  // namespace pyxa
