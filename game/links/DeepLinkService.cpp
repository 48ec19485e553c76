#include "game/links/DeepLinkService.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Inbox.h"
#include "core/logging/LogMan.h"
#include "core/utility/StringUtil.h"
#include "engine/run/Run.h"
#include "engine/ui/Stage.h"
#include "game/links/LinkDoor.h"
#include "game/navigation/Navigation.h"
#include "game/ui/Guards.h"
#include "game/ui/Question.h"
#include "game/ui/Rewards.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "platform/network/HttpExchange.h"

namespace pyxa {

void DeepLinkService::proceedDeepLink(std::string_view url) {
    if (url.find(SCHEME) == std::string_view::npos) {
        LogMan::getClassLogger<DeepLinkService>().w("A link is none of ours and isn't followed");
        return;
    }
    _link = DeepLinkContainer::of(url);
    _destination = _link.destination();
    start(follow(_link));
}

// Those that come while the game runs wait until the player is in. Whoever has left its window is called back before:
// after a long time the game begins anew, and that one follows them.
void DeepLinkService::tickMS(std::int64_t) {
    if (_guards->isStarting() || _isAway || object().isDoomed()) {
        if (_door->hear()) Run::current().comeForward();
        return;
    }
    while (const auto url = _door->take()) {
        Run::current().comeForward();
        if (!url->empty()) proceedDeepLink(*url);
    }
}

Routine DeepLinkService::follow(DeepLinkContainer link) {
    if (!link.ShortUrl.empty()) {
        link = co_await resolve(link.ShortUrl);
        _link = link;
        _destination = link.destination();
    }
    co_await until([this] { return !_guards->isStarting(); });
    if (const auto destination = takeDestination()) {
        co_await lead(*destination);
    } else if (const auto closed = std::exchange(_destination, std::nullopt)) {
        co_await refuse(*closed);
    }
    if (!link.RewardToken.empty()) co_await claim(link);
}

// The server of a short link answers with the long one.
Task<DeepLinkContainer> DeepLinkService::resolve(std::string shortUrl) {
    constexpr int patience = 5;  // seconds
    HttpExchange exchange({.URL = std::move(shortUrl), .TimeoutSec = patience, .IsForeign = true});
    co_await exchange;
    const std::string& location = exchange.response().Location;
    co_return location.empty() ? DeepLinkContainer() : DeepLinkContainer::of(location);
}

std::optional<LoginDestinationModel::Destination> DeepLinkService::takeDestination() {
    const WorldData* world = _destination ? _worldMap->wayTo(*_destination) : nullptr;
    if (!world) return std::nullopt;
    const LinkDestination link = *std::exchange(_destination, std::nullopt);
    return LoginDestinationModel::Destination{world->ID, link.IsSlot ? link.Id : ""};
}

// A game that is played is finished first. The tour of newcomers goes on when they are back on the map.
Routine DeepLinkService::lead(LoginDestinationModel::Destination place) {
    co_await until([this] { return _guards->mayBeLedAway(); });
    if (place.SlotID.empty()) {
        co_await _navigation->goTo(NavigationState::World, place.WorldID);
    } else {
        co_await _navigation->visit(place.WorldID, place.SlotID);
    }
}

// Whoever has followed a link learns why it leads nowhere.
Routine DeepLinkService::refuse(LinkDestination place) {
    const auto turn = _guards->waitForTurn("Link");
    co_await turn;
    const SlotData* machine = place.IsSlot ? _worldMap->getSlot(place.Id) : nullptr;
    co_await ask(*_uiManager, {.Message = machine ? machine->Name + " stands in a world that you have yet to open."
                                                  : "This link leads to no place that is open to you."});
}

// A server that can't be reached has decided nothing: the same link may be followed again.
Routine DeepLinkService::claim(DeepLinkContainer link) {
    const auto turn = _guards->waitForTurn("Link");
    co_await turn;
    std::int32_t code = ResponseCodes::ErrorRewardClaimed;
    if (!_answered.contains(link.RewardToken)) {
        const auto isExpected = _rewards->expect();
        const auto reply = _api->ask(calls::rewardToken, {link.RewardToken}, link.RewardToken);
        co_await reply;
        if (isLost(*reply)) co_return;
        code = reply->result().Code;
        const bool isDecided = reply->result().Success || code == ResponseCodes::ErrorRewardClaimed ||
                               code == ResponseCodes::ErrorRewardExpired;
        if (isDecided) _answered.insert(link.RewardToken);
        if (reply->result().Success && reply->result().Data) co_await give(link, reply->result().Data->RewardResources);
    }
    if (code != ResponseCodes::ErrorRewardClaimed) co_return;
    co_await seconds(_rewards->untilCounted());  // whoever double-clicks a link has just got it
    co_await ask(*_uiManager, {.Message = "This bonus has already been claimed", .IgnoreOutsideClick = true});
}

Routine DeepLinkService::give(DeepLinkContainer link, std::vector<Resource> gift) {
    const std::int64_t credits = sum(gift, ResourcesKeys::CREDITS);
    if (credits > 0) {
        co_await ask(*_uiManager, {.Message = "Congratulations! You got a bonus of " +
                                              StringUtil::getPriceFormat(credits) + " Credits",
                                   .PositiveButtonText = "COLLECT",
                                   .Symbol = "coin",
                                   .IgnoreOutsideClick = true});
    }
    _rewards->give(std::move(gift), Stage::current().size * 0.5F, "reward_link");
    if (_analytics) {
        _analytics->postBonusCollect(
            {.bonusSource = link.Source, .bonusLink = link.Link, .type = BonusCollectType::NOTIFICATIONS},
            {credits, 0});
    }
}

}  // namespace pyxa
