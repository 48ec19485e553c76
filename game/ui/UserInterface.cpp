/*
 * Puts together the part of a context layer that serves sound and the shared screen.
 * addUserInterface() adds signals first, then the services and the filled list of widgets, and
 * finally binds signals to the commands that answer them. registerSharedWidgets() fills such a
 * list alone and needs no layer.
 */
#include "game/ui/UserInterface.h"

#include "app/session/ContextLayer.h"
#include "core/audio/AudioSubsystem.h"
#include "core/commands/BaseGameWidgetErrorHandlerCommand.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/UISubsystem.h"
#include "game/ui/ErrorHandleService.h"
#include "game/ui/GameOptionsSubsystem.h"
#include "game/ui/KeyboardInputSubsystem.h"
#include "game/ui/LoadingLocker.h"
#include "game/ui/LoadingScreen.h"
#include "game/ui/OfferTriggers.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/ui/Rewards.h"
#include "game/ui/ShowCommands.h"
#include "game/ui/SystemDialogs.h"
#include "game/ui/Trail.h"
#include "game/ui/WinCommands.h"
#include "game/ui/WinDialog.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

void registerSharedWidgets(WidgetPrefabs& widgets) {
    registerWinDialogs(widgets);
    registerSystemDialogs(widgets);
    registerLoadingScreens(widgets);
    registerLoadingLocker(widgets);
    registerTrails(widgets);
}

WidgetPrefabs& addUserInterface(ContextLayer& layer) {
    layer.addSignals<ShowAlertSignal, ShowNoConnectionSignal, ShowCoinsTrailSignal, ShowBingoBallsTrailSignal,
                     ProgressiveWinSignal, TournamentWinSignal, BaseGameUIWidgetErrorSignal, UnhandledExceptionSignal,
                     DynamicPopupTriggeredSignal>();
    // One subsystem under three interfaces: ShowTrailCommand, for one, injects it as
    // ISoundService.
    layer.add<AudioSubsystem, IAudioManager, ISoundService, IMusicService>();
    layer.add<GameOptionsSubsystem>();
    auto& widgets = layer.add<WidgetPrefabs>();
    // Filled before the UI subsystems are added; the same list is returned at the end, so that
    // callers extend this very one.
    registerSharedWidgets(widgets);
    layer.add<ScreenPositionsModel>();
    layer.add<Guards>();
    layer.add<Rewards>();
    layer.add<UISubsystem>();
    layer.add<PyxaUISubsystem>();
    layer.add<ErrorHandleService>();
    layer.add<LoadingLocker>();
    layer.add<KeyboardInputSubsystem>();

    // BigWinSignal, SuperWinSignal, MegaWinSignal, WinRefusedSignal, GameNotKeptSignal and
    // SlotGameEnterStartSignal are bound here but not added above; they have to come from
    // elsewhere.
    layer.bindCommand<BaseGameUIWidgetErrorSignal, BaseGameWidgetErrorHandlerCommand>();
    layer.bindCommand<ShowAlertSignal, ShowAlertCommand>();
    layer.bindCommand<ShowNoConnectionSignal, ShowNoConnectionCommand>();
    layer.bindCommand<ShowCoinsTrailSignal, ShowCoinsTrailCommand>();
    layer.bindCommand<ShowBingoBallsTrailSignal, ShowBingoBallsTrailCmd>();
    // Each size of win has its own signal and command, but these three commands share
    // ShowWinCommand and differ in the widget they name.
    layer.bindCommand<BigWinSignal, ShowBigWinCommand>();
    layer.bindCommand<SuperWinSignal, ShowSuperWinCommand>();
    layer.bindCommand<MegaWinSignal, ShowMegaWinCommand>();
    layer.bindCommand<ProgressiveWinSignal, ShowProgressiveWinCommand>();
    layer.bindCommand<TournamentWinSignal, ShowTournamentWinCommand>();
    layer.bindCommand<WinRefusedSignal, ShowRefusedWinCommand>();
    layer.bindCommand<GameNotKeptSignal, ShowGameNotKeptCommand>();
    layer.bindCommand<SlotGameEnterStartSignal, PrepareWinDialogsCommand>();
    return widgets;
}

}  // namespace pyxa
