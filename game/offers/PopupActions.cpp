/*
 * Ties the action key of a popup's button to what happens in the game and to the reason that the
 * casino is told. canDo says beforehand whether a button has anything to offer now. press then
 * runs the action's local step, if it has one, and leaves the rest to claim, which reports the
 * close and waits for the answer. Resources in that answer reach the player through bring. A popup
 * is known here only by its id, so nothing depends on its dialog still being open.
 */
#include "game/offers/PopupActions.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Progression.h"
#include "app/session/LoginDestinationModel.h"
#include "app/session/ResourceParametersModel.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"
#include "core/utility/UrlUtil.h"
#include "game/account/OutsideAccount.h"
#include "game/account/PlayerProfile.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/lobby/TargetPopup.h"
#include "game/navigation/Navigation.h"
#include "game/store/StoreModel.h"
#include "game/ui/IAdsSubsystem.h"
#include "game/ui/Rewards.h"
#include "game/worlds/WorldMapSubSystem.h"

namespace pyxa {
namespace {

constexpr double untilTold = 8;  // seconds until the player is told
constexpr const char* slow = "The casino takes longer than usual. Your gift comes as soon as it answers.";

// Where it has met the player, if that was at a door, as reports call it.
std::optional<std::string> doorOf(const DynamicPopupTriggeringArgs& moment) {
    using enum TriggerType;
    if (moment.Trigger == game_enter) return "game_enter";
    // Both exit triggers give the same text: for a world with the id w7 it is world_exit_w7.
    if (moment.Trigger == world_exit || moment.Trigger == world_exit_id) return "world_exit_" + moment.WorldId;
    return std::nullopt;
}

}  // namespace

// The order has to follow POPUP_ACTIONS, which find checks when it is built. An entry without a
// step of its own, such as the collect_ ones, does nothing until the casino answers. One without a
// label is reported under the button's own text.
constexpr PopupActions::Action PopupActions::ACTIONS[] = {
    {"dismiss", DynamicPopupActionRequestData::CLOSE_REASON_DISMISS},
    {"go_to_store", DynamicPopupActionRequestData::CLOSE_REASON_GO_TO_STORE, &PopupActions::openGamePage},
    {"open_cashier", DynamicPopupActionRequestData::CLOSE_REASON_OPEN_CASHIER, &PopupActions::openStore},
    {"collect_x_coins", DynamicPopupActionRequestData::CLOSE_REASON_COLLECT_COINS},
    {"watch_ad", DynamicPopupActionRequestData::CLOSE_REASON_WATCH_AD, &PopupActions::showFilm},
    {"go_to_map", DynamicPopupActionRequestData::CLOSE_REASON_GO_TO_MAP, &PopupActions::goToMap},
    {"collect_x_bingo_balls", DynamicPopupActionRequestData::CLOSE_REASON_COLLECT_X_BINGO_BALLS},
    {"collect_1_minor_gift", DynamicPopupActionRequestData::CLOSE_REASON_COLLECT_MINOR_GIFT},
    {"collect_1_major_gift", DynamicPopupActionRequestData::CLOSE_REASON_COLLECT_MAJOR_GIFT},
    {"collect_1_grand_gift", DynamicPopupActionRequestData::CLOSE_REASON_COLLECT_GRAND_GIFT},
    {"collect_1_huge_gift", DynamicPopupActionRequestData::CLOSE_REASON_COLLECT_HUGE_GIFT},
    {"slot", DynamicPopupActionRequestData::CLOSE_REASON_GO_TO_SLOT, &PopupActions::goToMachine, "spin_it_now"},
    {"mail", DynamicPopupActionRequestData::CLOSE_REASON_MAIL, &PopupActions::writeLetter, "lets_chat"},
    {"fb_group", DynamicPopupActionRequestData::CLOSE_FB_GROUP, &PopupActions::openCommunity, "join_now"},
    {"fb_page", DynamicPopupActionRequestData::CLOSE_FB_PAGE, &PopupActions::openCommunity, "like_us"},
    {"fb_connect", DynamicPopupActionRequestData::CLOSE_FB_CONNECT, &PopupActions::logIn, "connect"},
    {"link", DynamicPopupActionRequestData::CLOSE_REASON_OPEN_URL, &PopupActions::openPage, "go"},
    {"go_to_popup", DynamicPopupActionRequestData::CLOSE_REASON_LEAD_TO_POPUP, nullptr, "check_the_popup"}};

const PopupActions::Action* PopupActions::find(const DynamicPopupActionButtonData& button) {
    // Stands inside a member because Action and ACTIONS are private.
    static_assert(std::ranges::equal(ACTIONS, POPUP_ACTIONS, {}, &Action::Key));
    const auto* action = std::ranges::find(ACTIONS, button.Action, &Action::Key);
    return action == std::end(ACTIONS) ? nullptr : action;
}

// Has to be asked before press: showFilm and logIn use their optional services without a test and
// rely on the answer given here. An action without a condition of its own passes if the table
// knows it.
bool PopupActions::canDo(const DynamicPopupActionButtonData& button) const {
    if (button.Action == "watch_ad") return _ads && _ads->isRewardedVideoAvailable(AdVideoTrigger::DynamicPopup);
    if (button.Action == "collect_x_bingo_balls") return _benefits->BingoGame;
    // A known machine passes even if no way leads to it, since goToMachine then has something else
    // to show.
    if (button.Action == "slot") return _worldMap->getSlot(button.Slot) || _worldMap->wayTo({button.Slot, true});
    if (button.Action == "open_cashier") return _store->isAnythingSold();
    if (button.Action == "fb_connect") return _account && _account->name().empty();
    if (button.Action == "go_to_store") return !gamePage().empty();
    return find(button) != nullptr;
}

std::string PopupActions::labelOf(const DynamicPopupActionButtonData& button) {
    const Action* action = find(button);
    return action && action->Label ? action->Label : button.Text;
}

std::shared_ptr<Operation<>> PopupActions::press(std::string popup, DynamicPopupActionButtonData button, Vec2 from,
                                                 const DynamicPopupTriggeringArgs& moment) {
    // Needs a key from the table; there is no fallback for an unknown one.
    const Action& action = *find(button);
    // The local step doesn't wait for the casino, so the store opens even if the report of the
    // close fails later.
    if (action.Begin) (this->*action.Begin)(button);
    return claim(std::move(popup),
                 {.CloseReason = action.CloseReason,
                  .CoinsAmount = button.CoinsAmount,
                  .BingoBallsAmount = button.BingoBallsAmount},
                 from, doorOf(moment));
}

void PopupActions::dismiss(const std::string& popup) {
    // The reply is dropped, so a failure leaves no trace in the log, unlike that of a dismiss
    // button, which goes through claim.
    _api->ask(calls::dynamicPopups, {.CloseReason = DynamicPopupActionRequestData::CLOSE_REASON_DISMISS}, popup,
              DynamicPopupActionRequestData::ACTION_CLOSE);
}

// Only the casino knows what the button gives.
std::shared_ptr<Operation<>> PopupActions::claim(std::string popup, DynamicPopupActionRequestData request, Vec2 from,
                                                 std::optional<std::string> moment) {
    // Judged by the reason that is sent, not by the button's key. The reason of a new gift must
    // therefore start with collect_ too, or its failure would only be logged and count as success.
    const bool isGiving = request.CloseReason.starts_with("collect_");
    // Not read again, but held until the coroutine ends, across both waits and the call of bring.
    const auto isExpected = isGiving ? _rewards->expect() : nullptr;
    const auto reply = _api->ask(calls::dynamicPopups, request, popup, DynamicPopupActionRequestData::ACTION_CLOSE);
    // After 8 seconds the player is told, once. The wait then goes on with the same reply, so the
    // gift isn't asked for twice.
    if (isGiving && !co_await within(untilTold, reply))
        _showAlertSignal->dispatch({.Message = slow, .Title = "ONE MOMENT", .Symbol = "gift"});
    co_await reply;
    if (!reply->isError() && reply->result().Data) {
        // Runs for other buttons too: whatever resources their answer holds are given in the same
        // way.
        bring(reply->result().Data->Resources, from, std::move(moment));
        co_return Success{};
    }
    // An error is promised only where the player misses a gift. A page or the store has been
    // opened regardless, so a lost report of the close still ends in success.
    if (!isGiving) {
        LogMan::getClassLogger<PopupActions>().w("The casino doesn't know that {0} was closed: {1}",
                                                 {popup, reply->error()});
        co_return Success{};
    }
    _faults->report("The gift of " + popup, reply->error());
    co_return Failure{reply->error()};
}

void PopupActions::bring(const std::vector<Resource>& given, Vec2 from, std::optional<std::string> moment) {
    _rewards->give(given, from, "dynamic_popup");
    // all_of is also true for an empty list, so an answer without resources posts nothing. Gifts
    // mixed with coins are posted, but only credits and bingo balls are summed.
    if (!_analytics || std::ranges::all_of(given, isGift)) return;  // which have a report of theirs
    _analytics->postBonusCollect({.TriggerID = std::move(moment), .type = BonusCollectType::DYNAMIC_POPUP},
                                 {sum(given, ResourcesKeys::CREDITS), sum(given, ResourcesKeys::BINGO_BALLS)});
}

std::string PopupActions::gamePage() const {
    return _parameters->getResourceParameters<std::string>("pages.game");
}

void PopupActions::openGamePage(const DynamicPopupActionButtonData&) {
    UrlUtil::openURL(gamePage());
}

void PopupActions::openStore(const DynamicPopupActionButtonData&) {
    _showStoreSignal->dispatch({.Origin = "DYNAMIC_POPUP", .Trigger = PurchaseTrigger::manual});
}

void PopupActions::showFilm(const DynamicPopupActionButtonData&) {
    _ads->showRewardedVideo(AdVideoTrigger::DynamicPopup);
}

void PopupActions::goToMap(const DynamicPopupActionButtonData&) {
    // Whoever is on the map already stays there, yet the click is counted.
    if (_navigation->place().Destination != NavigationState::Map) _navigation->goTo(NavigationState::Map);
    if (_analytics) _analytics->postClickTrackEvent("dp_gotomap");
}

// Where all worlds that have it are locked, the next one to open shows what is to be done.
void PopupActions::goToMachine(const DynamicPopupActionButtonData& button) {
    if (const WorldData* world = _worldMap->wayTo({button.Slot, true})) {
        _navigation->visit(world->ID, button.Slot, NavigationTrigger::DynamicPopUp);
    } else if (_worldMap->getSlot(button.Slot) && _worldMap->nextOpenedWorld()) {
        _showTargetPopupSignal->dispatch(
            {.WorldId = _worldMap->nextOpenedWorld()->ID, .Trigger = "AUTO", .Source = "Dynamic_popup"});
    } else {
        // Comes up for an unknown machine, and for a known one when no further world is left to
        // open.
        _showAlertSignal->dispatch({.Message = "The slot is currently unavailable"});
    }
    if (_analytics) _analytics->postClickTrackEvent("dynamic_popup_redirected_" + button.Slot);
}

void PopupActions::writeLetter(const DynamicPopupActionButtonData& button) {
    _profile->write(button.Email, button.EmailSubject);
    if (_analytics) _analytics->postUserDetails(false);
}

void PopupActions::openCommunity(const DynamicPopupActionButtonData& button) {
    if (_analytics) _analytics->postUserDetails(false);
    // Without an address nothing opens, but press still reports the close to the casino.
    if (!button.URL.empty()) UrlUtil::openURL(button.URL);
}

void PopupActions::logIn(const DynamicPopupActionButtonData&) {
    if (_analytics) _analytics->postClickTrackEvent("fb_connect_popup");
    _account->logIn("dynamic_popup");
}

void PopupActions::openPage(const DynamicPopupActionButtonData& button) {
    if (!button.URL.empty()) UrlUtil::openURL(button.URL);
    if (_analytics) _analytics->postClickTrackEvent("url_link_popup");
}

}  // namespace pyxa
