/*
 * Sets up a layer with what the shared interface needs: signals, audio, widget prefabs, the
 * services that show them, and the commands that answer the signals. Signals come first, then the
 * services, then the bindings. From then on a win or an alert travels as a dispatched signal to
 * the command bound to it here, so its sender needs to know nothing of dialogs.
 */
#include "app/ui/UserInterface.h"

#include "app/session/ContextLayer.h"
#include "app/ui/KeyboardInputSubsystem.h"
#include "app/ui/LoadingLocker.h"
#include "app/ui/LoadingScreen.h"
#include "app/ui/PyxaUISubsystem.h"
#include "app/ui/ShowCommands.h"
#include "app/ui/SystemDialogs.h"
#include "app/ui/Trail.h"
#include "app/ui/TransactionPending.h"
#include "app/ui/WinCommands.h"
#include "app/ui/WinDialog.h"
#include "core/audio/AudioSubsystem.h"
#include "core/commands/BaseGameWidgetErrorHandlerCommand.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/UISubsystem.h"
#include "slots/services/SlotSignals.h"

namespace Kelvra::Pyxa {

// PrepareWinDialogsCommand dereferences what it finds under three win dialog names, so the
// registry has to be filled before that command can run.
void registerSharedWidgets(WidgetPrefabs& widgets) {
    registerWinDialogs(widgets);
    registerSystemDialogs(widgets);
    registerLoadingScreens(widgets);
    registerLoadingLocker(widgets);
    registerTransactionPending(widgets);
    registerTrails(widgets);
}

void addUserInterface(ContextLayer& layer) {
    layer.addSignals<ShowAlertSignal, ShowNoConnectionSignal, ShowCoinsTrailSignal, ShowBingoBallsTrailSignal,
                     ProgressiveWinSignal, TournamentWinSignal, ShowTransactionPendingSignal,
                     BaseGameUIWidgetErrorSignal>();
    // One object stands behind all three interfaces, so a mute or a pause made through one of them
    // holds for whoever uses another.
    layer.add<AudioSubsystem, IAudioManager, ISoundService, IMusicService>();
    registerSharedWidgets(layer.add<WidgetPrefabs>());
    layer.add<ScreenPositionsModel>();
    layer.add<UISubsystem, IUIManager>();
    layer.add<PyxaUISubsystem, IPyxaUIManager>();
    layer.add<LoadingLocker>();
    layer.add<TransactionPending>();
    layer.add<KeyboardInputSubsystem>();

    layer.bindCommand<BaseGameUIWidgetErrorSignal, BaseGameWidgetErrorHandlerCommand>();
    layer.bindCommand<ShowAlertSignal, ShowAlertCommand>();
    layer.bindCommand<ShowNoConnectionSignal, ShowNoConnectionCommand>();
    layer.bindCommand<ShowCoinsTrailSignal, ShowCoinsTrailCommand>();
    layer.bindCommand<ShowBingoBallsTrailSignal, ShowBingoBallsTrailCmd>();
    layer.bindCommand<BigWinSignal, ShowBigWinCommand>();
    layer.bindCommand<SuperWinSignal, ShowSuperWinCommand>();
    layer.bindCommand<MegaWinSignal, ShowMegaWinCommand>();
    layer.bindCommand<ProgressiveWinSignal, ShowProgressiveWinCommand>();
    layer.bindCommand<TournamentWinSignal, ShowTournamentWinCommand>();
    // Shows nothing yet: entering a slot game gets the sounds of the win dialogs ready before the
    // first win asks for them.
    layer.bindCommand<SlotGameEnterStartSignal, PrepareWinDialogsCommand>();
}

}  // namespace Kelvra::Pyxa
