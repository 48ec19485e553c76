#pragma once
#include "app/session/ShellSignals.h"
#include "app/session/WagerClaimedSignal.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/ui/CommandExecutedNotInSpinMode.h"
#include "game/ui/DialogsSignals.h"
#include "game/ui/PyxaUISubsystem.h"
#include "slots/services/IAchievementSubsystem.h"

namespace pyxa {

// Celebrates a great win once its game has ended. The machine is called back when the player has seen enough.
class ShowWinCommand : public CommandExecutedNotInSpinMode {
protected:
    explicit ShowWinCommand(WidgetName name) : _name(name) {}

private:
    Routine startExecutionNotInSpinMode() override;

    const WidgetName _name;
    Inject<PyxaUISubsystem> _uiManager{this};
    Argument<WinSignalArg> Args{this};
};
struct ShowBigWinCommand : ShowWinCommand {
    ShowBigWinCommand() : ShowWinCommand(WidgetName::DialogWinBig) {}
};
struct ShowSuperWinCommand : ShowWinCommand {
    ShowSuperWinCommand() : ShowWinCommand(WidgetName::DialogWinSuper) {}
};
struct ShowMegaWinCommand : ShowWinCommand {
    ShowMegaWinCommand() : ShowWinCommand(WidgetName::DialogWinMega) {}
};

// Celebrates what the inbox has brought. A dialog that can't be shown leaves the message there.
class ShowProgressiveWinCommand : public CommandExecutedNotInSpinMode {
    Routine startExecutionNotInSpinMode() override;

    Inject<PyxaUISubsystem> _uiManager{this};
    Inject<class Rewards> _rewards{this};
    Inject<WorldAchievementTrackSignal> _achievementTrackSignal{this};
    Argument<ProgressiveWinSignalArg> Args{this};
};
class ShowTournamentWinCommand : public CommandExecutedNotInSpinMode {
    Routine startExecutionNotInSpinMode() override;

    Inject<PyxaUISubsystem> _uiManager{this};
    Argument<TournamentWinSignalArg> Args{this};
};

// Tells the player of a win that the server hasn't booked. If it was won just now, the game begins anew, and knows what
// has changed there.
class ShowRefusedWinCommand : public CommandExecutedNotInSpinMode {
    Routine startExecutionNotInSpinMode() override;

    Inject<PyxaUISubsystem> _uiManager{this};
    Inject<RebootSignal> _rebootSignal{this};
    Argument<WinRefusedArgs> Args{this};
};

// Warns the player while there is still time to do something about it.
class ShowGameNotKeptCommand : public CommandExecutedNotInSpinMode {
    Routine startExecutionNotInSpinMode() override;

    Inject<PyxaUISubsystem> _uiManager{this};
};

// Draws these dialogs while the player waits for a machine: later it would interrupt the game.
class PrepareWinDialogsCommand : public RetainedCommand {
    Routine exec_co() override;

    Inject<UISubsystem> _uiManager{this};
    Inject<WidgetPrefabs> _prefabs{this};
};

}  // namespace pyxa
