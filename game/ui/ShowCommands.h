/*
 * Answers a signal by presenting a system dialog, with the signal's arguments passed on as the
 * widget's data.
 */
#pragma once
#include "core/commands/Command.h"
#include "game/ui/DialogsSignals.h"
#include "game/ui/PyxaUISubsystem.h"

// Shows what others ask for by signals.
namespace pyxa {

class ShowAlertCommand : public Command {
    Inject<PyxaUISubsystem> _uiManager{this};
    Argument<ShowAlertArgs> _args{this};
    // Whoever asks for the alert chooses the DisplayOptions; the dialog for a lost connection has
    // its own fixed ones.
    void startExecution() override { _uiManager->present(WidgetName::DialogAlert, _args->DisplayOptions, *_args); }
};

class ShowNoConnectionCommand : public Command {
    Inject<PyxaUISubsystem> _uiManager{this};
    Argument<ShowNoConnectionArgs> _args{this};
    void startExecution() override {
        using enum WidgetDisplayOptions;
        _uiManager->present(WidgetName::DialogNoConnection, Additive | Animated, *_args);
    }
};

}  // namespace pyxa
