/*
 * Loads the casino's popups and decides when each is shown. A trigger goes through answer(), where
 * the filter chooses: what answers the player is shown at once by showNow(), the rest waits for
 * its turn in showInTurn(). Both ways then lead through prepare(), which asks the casino and draws
 * the picture, and show(), which opens the dialog and hands its outcome to close(). Routines keep
 * pointers into _popups across their waits, so after load() has filled it no element may be added,
 * removed or moved.
 */
#include "game/offers/DynamicPopupSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Configuration.h"
#include "app/session/TimeSubsystem.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"
#include "core/ui/UISubsystem.h"
#include "game/navigation/Navigation.h"
#include "game/offers/PopupActions.h"
#include "game/offers/PopupDialog.h"
#include "game/offers/PopupFilter.h"
#include "game/progress/FirstSteps.h"
#include "game/store/CasinoPictures.h"
#include "game/store/PurchasingSubsystem.h"
#include "game/store/StoreModel.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {

using enum TriggerType;
using enum WidgetDisplayOptions;

namespace {

// load() sets the clock under this name and now() reads it.
constexpr const char* serverTime = "Server_Time";
constexpr float betweenTries = 30;                   // seconds
// The first is how long a trigger waits for the store, the second how long a picture or the
// casino's reply is waited for.
constexpr double storePatience = 15, patience = 10;  // seconds

constexpr const char* noPicture = "Oops! This content is unavailable at the moment. Please try again later.";

// What answers something that the player has just done comes over whatever is open, at once.
bool isAnswer(TriggerType trigger) {
    // offer_button is what show() gives a popup that the player asked for, Dynamic_popup what
    // close() gives one that another popup leads to.
    return trigger == out_of_coins || trigger == cashier_open || trigger == vip_benefit_close ||
           trigger == out_of_bingo_balls || trigger == offer_button || trigger == Dynamic_popup;
}

// The player doesn't come to it again.
bool passes(TriggerType trigger) {
    // Handed to the guards as IsForNow when such a popup waits for its turn.
    return trigger == level_reached || trigger == level_x_reached || trigger == world_enter_id;
}

ILog& log() {
    static ILog& log = LogMan::getClassLogger<DynamicPopupSubsystem>();
    return log;
}

}  // namespace

// Nothing is loaded yet: that begins with the player's first arrival.
void DynamicPopupSubsystem::construct() {
    _triggeredSignal->addListener<&DynamicPopupSubsystem::onTriggered>(*this);
    _navigationMoveFinishedSignal->addListener<&DynamicPopupSubsystem::onMoved>(*this);
    _store->Renewed.add<&DynamicPopupSubsystem::onStoreRenewed>(*this);
}

void DynamicPopupSubsystem::onMoved(const WorldNavigationMoveArgs& place) {
    // _place is empty just once, so the popups are loaded once. The checks for a free moment read
    // it without asking whether it is set, so it must be there before a popup is judged.
    if (!_place) start(begin());
    _place = place;
    // Remembered for isOutdated(): a popup with a button to one of these machines is no longer
    // proposed.
    if (isAtMachine()) _visited.insert(place.DestinationId);
}

// The start may lead the player on from the map.
Routine DynamicPopupSubsystem::begin() {
    while (!co_await load()) co_await seconds(betweenTries);
    // The popups are known from here on, so triggers from elsewhere may already be answered during
    // this wait.
    co_await until([this] { return !_guards->isStarting(); });
    // Pointers are sorted rather than _popups itself, since an answer may already point into it.
    std::vector<const DynamicPopupModel*> urgent;
    for (const DynamicPopupModel& popup : _popups) urgent.push_back(&popup);
    // The lowest number comes first and equals keep their order: of 3, 1, 3 the 1 is fetched
    // first, then the two 3s as they came.
    std::ranges::stable_sort(urgent, {}, &DynamicPopupModel::Priority);
    for (const DynamicPopupModel* popup : urgent) _pictures->fetch(popup->Background);
    Configured();
    _triggeredSignal->dispatch({game_enter});
    _triggeredSignal->dispatch({bankroll_under_x});
}

Task<bool> DynamicPopupSubsystem::load() {
    // Both are asked before either is awaited, so neither request waits for the other's reply.
    const auto popups = _api->ask(calls::getDPConfig);
    const auto time = _api->ask(calls::getTime);
    co_await popups;
    co_await time;
    const std::string failure = popups->error() + time->error();
    if (!failure.empty() || !popups->result().Data || !time->result().Data) {
        log().w("The popups are unknown: {0}", {failure});
        co_return false;
    }
    _time->createTime(serverTime, time->result().Data->ServerTime);
    // Reached only when both replies are good. A failed try leaves the list empty, so the next one
    // can't add a popup twice.
    for (const DynamicPopupData& popup : popups->result().Data->Items) _popups.push_back({popup});
    co_return true;
}

void DynamicPopupSubsystem::onStoreRenewed() {
    // Before the first load there is nothing to renew.
    if (!_popups.empty()) start(renewGifts());
}

// Whoever can't be told gets more than they are promised.
Routine DynamicPopupSubsystem::renewGifts() {
    const auto reply = _api->ask(calls::getDPConfig);
    co_await reply;
    // On failure the buttons stay as they were.
    if (reply->isError() || !reply->result().Data) co_return;
    // Just the buttons of known popups are replaced. New popups are ignored and vanished ones
    // stay, because others point into the list.
    for (const DynamicPopupData& popup : reply->result().Data->Items) {
        if (DynamicPopupModel* known = find(popup.ID)) known->ActionButtons = popup.ActionButtons;
    }
}

// Zero while that clock gives no time.
std::int64_t DynamicPopupSubsystem::now() const {
    return _time->getTime(serverTime).value_or(0);
}

void DynamicPopupSubsystem::onTriggered(const DynamicPopupTriggeringArgs& moment) {
    // Without popups there is no time to name either, so whoever wants to hear of it gets nullopt
    // at once.
    if (!_popups.empty()) {
        start(answer(moment));
    } else if (moment.IfNone) {
        moment.IfNone(std::nullopt);
    }
}

// Only the store knows whether there is what a popup sells. Who presses again while an answer is on its way gets that.
Routine DynamicPopupSubsystem::answer(DynamicPopupTriggeringArgs moment) {
    // After 15 seconds it goes on even if the store still isn't valid.
    co_await WaitUntilWithTimeout([this] { return _store->isValid(); }, storePatience);
    // Asked after the wait, not before: of two presses that both waited for the store, the second
    // then finds the first being answered.
    if (isAnswer(moment.Trigger) && _answering.isRunning()) co_return;
    const std::vector<DynamicPopupModel*> chosen = _filter->choose(_popups, moment, now());
    if (chosen.empty() && moment.IfNone) moment.IfNone(_filter->secondsUntilNext(_popups, moment, now()));
    if (chosen.empty()) co_return;
    // One popup answers the player; the others that were chosen are dropped.
    if (isAnswer(moment.Trigger)) co_return showAtOnce({chosen.front(), moment});
    for (DynamicPopupModel* popup : chosen) {
        if (std::ranges::count(_waiting, popup) == 0) start(showInTurn({popup, moment}));
    }
}

// No game is played, and the player knows their way and has stayed where they were.
bool DynamicPopupSubsystem::isFree() const {
    // The navigation already names the goal of a move while _place still names the last arrival.
    // On the way the two differ, so nothing opens there.
    const WorldNavigationMoveArgs place = _navigation->place();
    return !_firstSteps->areLeft() && !_slotService->isInPlay() && _guards->isQuiet() &&
           place.Destination == _place->Destination && place.DestinationId == _place->DestinationId;
}

// While it waits the player may leave the world that it welcomes them to, or find the machine that it proposes.
bool DynamicPopupSubsystem::isOutdated(const Offer& offer) const {
    const auto leadsBack = [this](const auto& button) { return _visited.contains(button.Slot); };
    // A welcome to "downtown" is outdated once _place names any other id.
    return (offer.Moment.Trigger == world_enter_id && offer.Moment.WorldId != _place->DestinationId) ||
           std::ranges::any_of(offer.PopUp->ActionButtons, leadsBack);
}

// Whoever has sat down at a machine isn't called back for what belongs to the lobby, and a player who is quicker and
// goes on is left alone.
Routine DynamicPopupSubsystem::showInTurn(Offer offer) {
    DynamicPopupModel& popup = *offer.PopUp;
    _waiting.push_back(&popup);
    // isForLobby is fixed when the popup begins to wait, while isAtMachine() is asked anew each
    // time. What was triggered at a machine may therefore appear in the lobby too, but not the
    // other way round.
    const auto suits = [this, offer, isForLobby = !isAtMachine()] {
        // close() calls off all that waits by clearing _waiting; a popup that isn't in it no
        // longer suits.
        return std::ranges::count(_waiting, offer.PopUp) > 0 && isFree() && !(isForLobby && isAtMachine()) &&
               _pictures->isThere(offer.PopUp->Background) && _filter->suits(*offer.PopUp, offer.Moment, now()) &&
               !isOutdated(offer);
    };
    const auto turn = _guards->waitToInterrupt({.Name = popup.ID,
                                                .Suits = suits,
                                                .Is = popup.isGift() ? Interruption::News : Interruption::Offer,
                                                .IsForNow = passes(offer.Moment.Trigger)});
    co_await turn;
    // From here on the same popup can be put in line again by another trigger.
    std::erase(_waiting, &popup);
    const PicturePtr picture = co_await prepare(offer);
    // A popup that couldn't be prepared takes its cooldown, or the next trigger could choose it
    // again at once.
    if (!picture) rest(popup);
    // Preparing takes time in which a game may have begun or the player moved on, so the moment is
    // checked again and the turn given up if it has passed.
    if (!picture || !isFree()) co_return _guards->passTurn();
    if (popup.isGift()) _guards->countTurn(false);  // until they have answered
    co_await show(offer, picture);
    if (popup.isGift()) _guards->countTurn(true);
}

// The offer_button trigger marks it as asked for: the screen is locked while it comes, and a
// failure is told to the player.
void DynamicPopupSubsystem::show(DynamicPopupModel& popup, std::shared_ptr<Timer> timer) {
    showAtOnce({&popup, {offer_button}, std::move(timer)});
}

// One is enough.
void DynamicPopupSubsystem::showAtOnce(Offer offer) {
    // A request that comes while another is being answered is dropped, not queued.
    if (!_answering.isRunning()) _answering = start(showNow(std::move(offer)));
}

// Whoever has asked for it sees that it is on its way.
Routine DynamicPopupSubsystem::showNow(Offer offer) {
    // Both are held until this routine ends, which is after the dialog has closed and any popup it
    // led to.
    const Guard popups = _guards->holdPopups("An offer"), machine = _guards->holdAutoSpin();
    const bool isAsked = offer.Moment.Trigger == offer_button;
    Guard screen = isAsked ? _guards->lockScreen() : Guard();
    const auto hasPicture = [&] { return _pictures->isThere(offer.PopUp->Background); };
    // Someone who asked gets up to 10 seconds of waiting. In the other cases the picture must be
    // there already.
    co_await WaitUntilWithTimeout(hasPicture, isAsked ? patience : 0);
    const PicturePtr picture = hasPicture() ? co_await prepare(offer) : nullptr;
    // Unlocked before the dialog opens, so that the player can press its buttons.
    screen.release();
    if (picture) {
        co_await show(offer, picture);
    } else if (isAsked) {
        // Just the timeout is reported here; prepare() reports a picture that can't be drawn.
        if (!hasPicture()) {
            report(CmdErrorCodes::GET_RESOURCES_FAILED, "Dynamics popups resources error",
                   "Cannot load resources popups: Time out limit");
        }
        _showAlertSignal->dispatch({.Message = noPicture, .PositiveButtonText = "CLOSE"});
    } else if (offer.Moment.IfNone) {
        // Whoever triggered it is answered as if no popup had been chosen.
        offer.Moment.IfNone(_filter->secondsUntilNext(_popups, offer.Moment, now()));
    }
}

void DynamicPopupSubsystem::report(int code, const char* title, const std::string& fault) {
    log().e("A popup can't be shown: {0}", {fault});
    if (!_analytics) return;
    _analytics->postErrorEvent(
        {.ErrorType = EventErrorType::DynamicPopup, .ErrorCode = code, .ErrorTitle = title, .ErrorMessage = fault});
}

// The casino may have given the gift already, or not want to give it now: then nobody is promised any, and there is no
// picture.
Task<PicturePtr> DynamicPopupSubsystem::prepare(Offer offer) {
    DynamicPopupModel& popup = *offer.PopUp;
    if (!_filter->isSound(popup)) co_return nullptr;
    const auto reply = _api->ask(calls::dynamicPopups, {.Trigger = enumName(offer.Moment.Trigger)}, popup.ID,
                                 DynamicPopupActionRequestData::ACTION_SHOW);
    const auto picture = _pictures->draw(popup.Background);
    co_await picture;
    // The drawing has been awaited by now, so the 10 seconds for the reply count from its end, not
    // from the request.
    const bool isAnswered = co_await within(patience, reply);
    const std::string failure = !isAnswered ? "it is silent" : reply->error();
    if (!failure.empty()) log().w("The casino doesn't want {0} to be shown: {1}", {popup.ID, failure});
    if (picture->isError()) {
        report(CmdErrorCodes::DYNAMIC_POPUPS_CONVERTING_DPM_TO_DPVM_ERROR, "Dynamics popups queue error",
               picture->error());
    }
    if (!failure.empty() || picture->isError()) co_return nullptr;
    // Zero stands for no new start; show() then leaves the popup's time as it is.
    popup.NextStartAt = reply->result().Data ? reply->result().Data->StartAt : 0;
    co_return picture->result();
}

void DynamicPopupSubsystem::rest(DynamicPopupModel& popup) const {
    // Widened before the multiplication, so that a long cooldown can't overflow an int. A cooldown
    // of 5 rests the popup for 300'000 on the server's clock.
    popup.RestsUntil = now() + std::int64_t{popup.Cooldown} * 60'000;
}

Routine DynamicPopupSubsystem::show(Offer offer, PicturePtr picture) {
    DynamicPopupModel& popup = *offer.PopUp;
    // The rest counts from when it is shown, however long it stays open.
    rest(popup);
    // Moves the whole span and keeps its length: from 100 to 160 with a next start at 400 becomes
    // 400 to 460. exchange() hands back the old start for the difference.
    if (popup.NextStartAt != 0) popup.EndAt += popup.NextStartAt - std::exchange(popup.StartAt, popup.NextStartAt);
    if (!popup.Purchasables.empty()) _purchasing->reportOffer(saleOf(offer), MonetizationOfferStates::shown);
    const auto left = ask<DynamicPopupCloseArgs>(
        *_uiManager, WidgetName::DialogDynamicPopup, (isAnswer(offer.Moment.Trigger) ? Additive : Queue) | Animated,
        PopupWidgetData{.PopUp = popup, .Picture = std::move(picture), .EndsWith = offer.EndsWith});
    co_await left;
    // If the dialog ended with an error there is no choice to act on, so nothing is reported or
    // dismissed.
    if (left->isError()) co_return;
    // Reported first, because close() may show a further popup and return only after that one is
    // closed.
    reportClosed(offer, left->result());
    co_await close(offer, left->result());
}

PackageOffer DynamicPopupSubsystem::saleOf(const Offer& offer) {
    const DynamicPopupModel& popup = *offer.PopUp;
    return {.Origin = "DYNAMIC_POPUP",
            .Trigger = enumName(offer.Moment.Trigger),
            .Packages = popup.Purchasables,
            .Segment = popup.Segments.empty() ? "" : popup.Segments.front()};
}

void DynamicPopupSubsystem::reportClosed(const Offer& offer, const DynamicPopupCloseArgs& left) {
    const DynamicPopupModel& popup = *offer.PopUp;
    const bool isDismissed = left.Type == DynamicPopupCloseReason::Dismissed;
    if (isDismissed && !popup.Purchasables.empty())
        _purchasing->reportOffer(saleOf(offer), MonetizationOfferStates::rejected);
    if (!_analytics) return;
    std::vector<std::string> buttons;  // its prices, where it has any and nothing else was pressed
    // A popup with packages that was dismissed lists its prices and -1 as pressed; one where an
    // action button was pressed lists the button labels and that button's index.
    if (popup.Purchasables.empty() || left.Type == DynamicPopupCloseReason::ActionButtonPressed) {
        for (const auto& button : popup.ActionButtons) buttons.push_back(PopupActions::labelOf(button));
    } else {
        for (const std::string& key : popup.Purchasables) buttons.push_back(_purchasing->priceOf(key));
    }
    const std::string trigger = enumName(offer.Moment.Trigger);
    _analytics->postPopUpEvent({.popup_id = popup.ID,
                                .popup_source = "Dynamic_popup",
                                .trigger_id = offer.LedBy.empty() ? trigger : trigger + "_" + offer.LedBy,
                                .buttons = std::move(buttons),
                                .pressed = isDismissed ? -1 : static_cast<int>(left.ButtonIndex),
                                .url = popup.ActionButtons.empty() ? "" : popup.ActionButtons[0].URL});
}

// Whoever takes an offer isn't bothered with those that wait.
Routine DynamicPopupSubsystem::close(Offer offer, DynamicPopupCloseArgs left) {
    DynamicPopupModel& popup = *offer.PopUp;
    const bool isPressed = left.Type == DynamicPopupCloseReason::ActionButtonPressed;
    // A button whose action is "dismiss" ends here too, although reportClosed() has counted it as
    // pressed.
    if (left.Type == DynamicPopupCloseReason::Dismissed ||
        (isPressed && popup.ActionButtons[left.ButtonIndex].Action == "dismiss")) {
        co_return _actions->dismiss(popup.ID);
    }
    _waiting.clear();
    _slotService->cancelAutospinMode();
    // What remains is a purchase, so ButtonIndex now counts in Purchasables, not in ActionButtons.
    if (!isPressed) {
        // A gift isn't dismissed yet, as sell() offers the popup once more after the purchase.
        if (!popup.isGift()) _actions->dismiss(popup.ID);
        // Started, not awaited: sell() may later call showAtOnce(), which would drop the gift if
        // the answer that led here were still running.
        start(sell(offer, popup.Purchasables[left.ButtonIndex]));
        co_return;
    }
    // A copy, since renewGifts() may replace the buttons while this routine waits for the next
    // popup.
    const DynamicPopupActionButtonData button = popup.ActionButtons[left.ButtonIndex];
    start(press(offer, button, left.From));
    DynamicPopupModel* next = find(button.DynamicPopupID);
    if (next && PopupFilter::isInTime(*next, now())) {
        const Offer further{.PopUp = next, .Moment = {Dynamic_popup}, .LedBy = popup.ID};
        // Awaited, so a chain of popups counts as one answer until its last dialog is closed.
        if (const PicturePtr picture = co_await prepare(further)) co_await show(further, picture);
    }
}

// Whoever thinks better of it at the till has left the offer. A gift that came with it still waits for them.
Routine DynamicPopupSubsystem::sell(Offer offer, std::string package) {
    const PackageOffer sale = saleOf(offer);
    co_await _purchasing->buy(std::move(package), sale);
    if (_purchasing->purchasingIsCanceled()) _purchasing->reportOffer(sale, MonetizationOfferStates::rejected);
    if (!offer.PopUp->isGift()) co_return;
    // The purchase may leave something open or the player may have moved, so the gift waits for a
    // quiet moment and then for its turn.
    co_await until([this] { return isFree(); });  // what was bought
    const auto turn = _guards->waitForTurn("A gift beside a deal");
    co_await turn;
    showAtOnce(offer);
}

// A gift that hasn't come may be offered again.
Routine DynamicPopupSubsystem::press(Offer offer, DynamicPopupActionButtonData button, Vec2 from) {
    DynamicPopupModel& popup = *offer.PopUp;
    const auto done = _actions->press(popup.ID, std::move(button), from, offer.Moment);
    co_await done;
    if (!done->isError()) co_return;
    // Takes back the rest that show() imposed.
    popup.RestsUntil = 0;
    // show() may have moved the start into the future. With a start at 400 and now at 150 it
    // becomes 149, so it has begun again; an earlier start stays.
    popup.StartAt = std::min(popup.StartAt, now() - 1);
}

DynamicPopupModel* DynamicPopupSubsystem::find(std::string_view id) {
    // The pointer stays good because _popups no longer changes its size. An empty id, as on a
    // button that leads to no popup, gives null.
    const auto popup = std::ranges::find(_popups, id, &DynamicPopupModel::ID);
    return id.empty() || popup == _popups.end() ? nullptr : &*popup;
}

}  // namespace pyxa
