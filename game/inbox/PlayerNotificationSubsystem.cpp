/*
 * Fetches the player's messages from the server at intervals and settles what becomes of them.
 * sort splits a reply by _tellers: kinds without an entry go to the InboxModel as letters, the
 * others are told by their teller or left alone. The tellers set here and the inbox dialog both
 * end in claimInboxMessage, which asks the server, clears the letter and hands out the prizes.
 * _handled holds the IDs already told or claimed, so that a repeated listing doesn't bring them
 * back; a lost claim takes its ID out again.
 */
#include "game/inbox/PlayerNotificationSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/session/IUnbookedGames.h"
#include "app/session/ShellSignals.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/navigation/Navigation.h"
#include "game/progress/FirstSteps.h"
#include "game/ui/Guards.h"
#include "game/ui/Question.h"
#include "game/ui/Rewards.h"
#include "platform/network/HttpNetworkService.h"
#include "slots/services/IAchievementSubsystem.h"
#include "slots/services/IMiniChallengeSubsystem.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

constexpr float pollingTime = 10;  // seconds between two looks into the post box
constexpr double longestBooking = 10;

ILog& log() {
    static ILog& log = LogMan::getClassLogger<PlayerNotificationSubsystem>();
    return log;
}

}  // namespace

void PlayerNotificationSubsystem::construct() {
    _playerArrivedSignal->addListener<&PlayerNotificationSubsystem::onArrived>(*this);
    _playerReplacedSignal->addListener<&PlayerNotificationSubsystem::onPlayerReplaced>(*this);
    tellBy(InboxItemType::Progressive, [this](const InboxItem& message) { tellProgressive(message); });
    tellBy(InboxItemType::Tournament, [this](const InboxItem& message) { tellTournament(message); });
    tellBy(InboxItemType::FacebookConnect, [this](const InboxItem& message) { start(tellConnected(message)); });
    tellBy(InboxItemType::AppleConnect, [this](const InboxItem& message) { start(tellConnected(message)); });
    // An entry with an empty teller keeps the kind out of the inbox but tells nothing. Such
    // messages aren't marked as handled, so a teller set later by tellBy gets them with the next
    // fetch.
    tellBy(InboxItemType::MiniChallenge, nullptr);
    tellBy(InboxItemType::ReferalBonus, nullptr);
}

// The server finds a tournament's winners when the player looks for their prize. The game that they play may still win
// it, so the server has to know that game first.
Routine PlayerNotificationSubsystem::poll() {
    // The pause stands in the loop's last clause, so the first round starts at once and the gap is
    // ten seconds plus the time of the waits and the fetch.
    for (;; co_await seconds(pollingTime)) {
        co_await until([this] { return !_slotService->isInPlay(); });
        // Gives up after longestBooking, so that a request which hangs can't keep the mail from
        // coming.
        co_await WaitUntilWithTimeout([this] { return !_games->hasPendingOrActiveRequests(); }, longestBooking);
        if (_network->connected()) co_await fetchInbox();
    }
}

std::shared_ptr<Operation<>> PlayerNotificationSubsystem::fetchInbox() {
    const auto reply = _api->ask(calls::getInboxMessages);
    co_await reply;
    // A failed read returns before sort, so the letters that are already in the model stay.
    if (reply->isError() || !reply->result().Data) {
        log().w("The inbox can't be read: {0}", {reply->error()});
        co_return Failure{"The inbox can't be read: " + reply->error()};
    }
    sort(reply->result().Data->Items);
    co_return Success{};
}

void PlayerNotificationSubsystem::sort(const std::vector<InboxItem>& messages) {
    std::vector<InboxItem> letters;
    for (const InboxItem& message : messages) {
        if (_handled.contains(message.ID)) continue;
        const auto teller = _tellers.find(message.typeEnum());
        if (teller == _tellers.end()) {
            letters.push_back(message);
        } else if (teller->second) {
            // Marked before the teller starts, since the telling may wait longer than the next
            // poll, which would start it a second time.
            _handled.insert(message.ID);
            start(tell(teller->second, message));
        }
    }
    // Compares the IDs in their order, so the same mail fetched again doesn't set the model anew.
    // A changed order counts as a change, a changed text under a known ID doesn't.
    if (!std::ranges::equal(letters, _inbox->items(), {}, &InboxItem::ID, &InboxItem::ID)) {
        _inbox->setItems(std::move(letters));
    }
}

// The first letters come while the loading screen still covers what there is to celebrate.
Routine PlayerNotificationSubsystem::tell(Teller teller, InboxItem message) {
    co_await until([this] { return !_guards->isStarting(); });
    teller(message);
}

// Its gift comes after the coins, and would cover a game that begins meanwhile.
std::shared_ptr<Operation<>> PlayerNotificationSubsystem::claimInboxMessage(InboxItem message, Vec2 from) {
    const auto isExpected = _rewards->expect();
    // Like isExpected, the guard lasts until the coroutine ends, thus through the giving of the
    // prizes. A message without gifts gets an empty one and leaves auto-spin alone.
    const Guard machine = std::ranges::any_of(message.Resources, isGift) ? _guards->holdAutoSpin() : Guard();
    const auto reply = _api->ask(calls::postClaimInbox, message.ID);
    co_await reply;
    if (isLost(*reply)) {  // the casino may have heard of it or not
        // Lets the next fetch tell the message again if the server still lists it. A letter stays
        // in the model, by which the inbox dialog knows this case from a refusal.
        _handled.erase(message.ID);
        _faults->sync();
        co_return Failure{reply->error()};
    }
    // Done for a refusal as well: a fetch that the server answered before the claim may still list
    // the message and would put it back.
    _handled.insert(message.ID);
    std::vector<InboxItem> letters = _inbox->items();
    // A message that was told and not put in the inbox isn't found here, and the model is left as
    // it is.
    if (std::erase_if(letters, [&](const InboxItem& letter) { return letter.ID == message.ID; }) > 0) {
        _inbox->setItems(std::move(letters));
    }
    if (!reply->result().Success) {
        _showAlertSignal->dispatch({.Message = "This message is not available anymore"});
        _faults->sync();  // a celebration may have brought its coins
        co_return Failure{reply->result().Error};
    }
    track(message.typeEnum());
    // Has to come before the prizes are thinned out and moved away below. With a tournament prize
    // of 5000 coins erased first, it would find 0 and report nothing.
    report(message);
    using enum InboxItemType;
    if (message.typeEnum() == Tournament || message.typeEnum() == Progressive)  // whose celebration brings the coins
        std::erase_if(message.Resources, [](const Resource& prize) { return prize.Key == ResourcesKeys::CREDITS; });
    const char* source = message.typeEnum() == MiniChallenge ? "challenge" : "cs_gift";
    co_await _rewards->give(std::move(message.Resources), from, source);
    co_return Success{};
}

// The server counts it at the same time.
void PlayerNotificationSubsystem::track(InboxItemType type) {
    using enum AchievementTrackData::ValueChangeType;
    if (type == InboxItemType::MiniChallenge)
        _achievementTrackSignal->dispatch({AchievementID::challenges, 1, Relative});
    // A won tournament raises an achievement and a mini challenge count, a mini challenge just its
    // achievement; other kinds change nothing.
    if (type != InboxItemType::Tournament) return;
    _achievementTrackSignal->dispatch({AchievementID::tournament_wins, 1, Relative});
    _miniChallengeTrackSignal->dispatch({ChallengeType::Tournament_wins_count, 1});
}

void PlayerNotificationSubsystem::report(const InboxItem& message) {
    using enum BonusCollectType;
    const RewardAmountData reward{message.getRewardedResourceValue(ResourcesKeys::CREDITS),
                                  message.getRewardedResourceValue(ResourcesKeys::BINGO_BALLS)};
    // Coins and bingo balls are what gets reported; a message with gifts alone sends nothing.
    if (!_analytics || (reward.coinsAmount == 0 && reward.bingoBallsAmount == 0)) return;
    const InboxItemData& data = message.Data;
    switch (message.typeEnum()) {
        case InboxItemType::Progressive: {
            const auto everywhere = _slotService->getSiteWideProgressives();
            // A key that isn't in the site-wide list counts as a slot's own progressive.
            const bool isSlot = std::ranges::find(everywhere, data.key, &ProgressiveInfo::Key) == everywhere.end();
            return _analytics->postBonusCollect(
                {.bonusSource = isSlot ? "progressive_bonus_slot" : "progressive_bonus_site_wide",
                 .TriggerID = data.key,
                 .type = PROGRESSIVE_BONUS},
                reward);
        }
        case InboxItemType::MiniChallenge:
            return _analytics->postBonusCollect(
                {.TriggerID = data.type, .type = MINI_CHALLENGE, .mcData = {data.index, data.batchSize}}, reward);
        case InboxItemType::FacebookConnect:
            return _analytics->postBonusCollect({.type = FACEBOOK_CONNECT}, reward);
        case InboxItemType::AppleConnect:
            return _analytics->postBonusCollect({.type = APPLE_CONNECT}, reward);
        case InboxItemType::CSGift:
            return _analytics->postBonusCollect({.type = CS_GIFT}, reward);
        case InboxItemType::ReferalBonus:
            return _analytics->postBonusCollect({.type = REFERAL_BONUS}, reward);
        case InboxItemType::Tournament:
            return _analytics->postBonusCollect({.TriggerID = std::to_string(data.place), .type = TOURNAMENT_REWARD},
                                                reward);
        default:
            break;
    }
}

void PlayerNotificationSubsystem::tellProgressive(const InboxItem& message) {
    // The claim waits in the callback, so the server isn't asked until the receiver of the signal
    // calls it. The callback carries its own copy of the message, as the original may be gone by
    // then.
    _progressiveWinSignal->dispatch({message.Data.key, message.getRewardedResourceValue(ResourcesKeys::CREDITS),
                                     [this, message] { claimInboxMessage(message, Stage::current().size * 0.5F); }});
}

void PlayerNotificationSubsystem::tellTournament(const InboxItem& message) {
    if (_analytics) {
        _analytics->postPopUpEvent({.popup_id = "tournament_win",
                                    .popup_source = "tournament_win",
                                    .trigger_id = std::to_string(message.Data.place),
                                    .pressed = 0});
    }
    _tournamentWinSignal->dispatch({message.Data.place, message.getRewardedResourceValue(ResourcesKeys::CREDITS),
                                    [this, message] { claimInboxMessage(message, Stage::current().size * 0.5F); }});
}

// Thanks for another way to log in. New players see it once they know their way.
Routine PlayerNotificationSubsystem::tellConnected(InboxItem message) {
    co_await until([this] { return !_firstSteps->areLeft(); });
    // Held to the end of the routine, so the turn isn't given up while the player still reads the
    // thanks.
    const auto turn = _guards->waitForTurn("Connected");
    co_await turn;
    const bool isReported = _analytics && message.typeEnum() == InboxItemType::FacebookConnect;
    if (isReported) {
        _analytics->postPopUpEvent(
            {.popup_id = "fb_connect_bonus", .trigger_id = "fb_connect", .buttons = {"collect"}, .pressed = 0});
    }
    const std::string coins = StringUtil::getPriceFormat(message.getRewardedResourceValue(ResourcesKeys::CREDITS));
    co_await ask(*_uiManager, {.Message = format("Your account is connected. {0} coins are yours!", {coins}),
                               .PositiveButtonText = "COLLECT",
                               .Title = "THANK YOU!",
                               .Symbol = "gift"});
    if (isReported) _analytics->postClickTrackEvent("fb_connect_bonus_popup");
    // The answer isn't looked at, so the coins are claimed however the question is closed. The
    // routine doesn't wait for the claim and gives up its turn right after starting it.
    claimInboxMessage(std::move(message), Stage::current().size * 0.5F);
}

}  // namespace pyxa
