/*
 * Shows wins and warnings as queued dialogs and does what has to follow them. The routines present
 * a dialog and, except for the tournament, wait until it is dismissed before they call back,
 * finish or restart the game. PrepareWinDialogsCommand presents nothing: it builds the win dialogs
 * ahead of time and destroys them at once.
 */
#include "game/ui/WinCommands.h"

#include "core/utility/StringUtil.h"
#include "engine/run/Run.h"
#include "game/ui/Rewards.h"
#include "game/ui/WinDialog.h"

namespace pyxa {

using enum WidgetDisplayOptions;

Routine ShowWinCommand::startExecutionNotInSpinMode() {
    const auto dialog = _uiManager->present(_name, Queue | Animated, WinDialogData{.Number = Args->Number});
    co_await dialog;
    // CloseDelegate has to come after this wait, since it is what calls the machine back.
    co_await waitForWidgetDismissed(dialog->result());
    if (Args->CloseDelegate) Args->CloseDelegate();
}

Routine ShowProgressiveWinCommand::startExecutionNotInSpinMode() {
    const auto dialog = _uiManager->present(
        WidgetName::DialogWinProgressive, Queue | Animated,
        WinDialogData{.Number = Args->Number, .OnSeen = Args->OnSeen, .Reason = StringUtil::getTitle(Args->Key)});
    co_await dialog;
    // A dialog that failed earns no achievement and leaves no dismissal to wait for.
    if (dialog->isError()) co_return;
    _achievementTrackSignal->dispatch(
        {AchievementID::progressive_jackpots, 1, AchievementTrackData::ValueChangeType::Relative});
    co_await waitForWidgetDismissed(dialog->result());
    // Asked for only after the dismissal, because PrizeDialogController gives its prize at that
    // moment.
    co_await seconds(_rewards->untilCounted());  // a new bet would cut it short
}

// The machine may go on behind this one.
Routine ShowTournamentWinCommand::startExecutionNotInSpinMode() {
    // For Place 3 the reason reads "#3 IN THE TOURNAMENT".
    co_await _uiManager->present(WidgetName::DialogWinTournament, Queue | Animated,
                                 WinDialogData{.Number = Args->Credits,
                                               .OnSeen = Args->OnSeen,
                                               .Reason = "#" + std::to_string(Args->Place) + " IN THE TOURNAMENT"});
}

Routine ShowRefusedWinCommand::startExecutionNotInSpinMode() {
    const std::string message = "The casino has not accepted your win of " + StringUtil::getPriceFormat(Args->Win) +
                                " coins. It is not lost: the game keeps it and hands it in again at each start.";
    const auto alert =
        _uiManager->present(WidgetName::DialogAlert, Queue | Animated, ShowAlertArgs{.Message = message});
    co_await alert;
    co_await waitForWidgetDismissed(alert->result());
    // For a former win the message is enough; one made just now goes on to the restart.
    if (Args->IsFormer) co_return;
    co_await until([this] { return !_guards->isCovered(); });  // there may be more to be told
    _rebootSignal->dispatch();                                 // with the bets that the casino has now
}

Routine ShowGameNotKeptCommand::startExecutionNotInSpinMode() {
    // The command takes no argument, so the text is the same each time.
    const auto alert = _uiManager->present(
        WidgetName::DialogAlert, Queue | Animated,
        ShowAlertArgs{.Message = "Your games can't be saved: the disk is full, or can't be written. Please make some "
                                 "room before you leave, or your latest wins are lost."});
    co_await alert;
    co_await waitForWidgetDismissed(alert->result());
}

Routine PrepareWinDialogsCommand::exec_co() {
    // Returns before IsNeedless is set, so this doesn't count as the one time that is enough.
    if (!Run::current().isWatched) co_return;
    IsNeedless = true;  // once is enough
    for (const WidgetName name : {WidgetName::DialogWinBig, WidgetName::DialogWinSuper, WidgetName::DialogWinMega}) {
        // The result of find() is used at once, so these names must be registered beforehand.
        const WidgetPrefabs::Prefab& prefab = *_prefabs->find(enumName(name));
        Templates::create(enumName(name), _uiManager->getLayer(prefab.Layer).object(), prefab.Build).destroy();
        // One dialog per frame, so that the work for all three doesn't fall into a single one.
        co_await nextFrame();
    }
}

}  // namespace pyxa
