/*
 * Claims gift bags from the server and shows each in a dialog before its content is given.
 * claimGift() queues them for the single routine openAll(), while a gift marked IsAtOnce runs
 * beside the queue. Both ways lead through openFully(), which calls open() once per bag and the
 * callback at the end. When the player arrives, openLeftOvers() puts bags still owned through
 * claimGift() and waits for each callback.
 */
#include "game/bonuses/GiftSubSystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Bonuses.h"
#include "app/api/records/Progression.h"
#include "app/session/PlayerResources.h"
#include "app/session/ShellSignals.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/bonuses/GiftDialog.h"
#include "game/navigation/Navigation.h"
#include "game/ui/Guards.h"
#include "game/ui/Rewards.h"

namespace pyxa {

void GiftSubSystem::construct() {
    _playerArrivedSignal->addListener<&GiftSubSystem::onArrived>(*this);
}

void GiftSubSystem::claimGift(ClaimGiftSignalArgs gift) {
    if (gift.IsAtOnce) return void(start(openFully(std::move(gift))));
    _waiting.push_back(std::move(gift));
    // A running openAll() tests the queue again after each gift and so finds this one too. A
    // second routine would open two at a time.
    if (!_opening.isRunning()) _opening = start(openAll());
}

Routine GiftSubSystem::openAll() {
    while (!_waiting.empty()) {
        ClaimGiftSignalArgs gift = std::move(_waiting.front());
        _waiting.pop_front();
        co_await openFully(std::move(gift));
    }
}

Routine GiftSubSystem::openFully(ClaimGiftSignalArgs gift) {
    // A count of 3 makes three tries and one callback. Failures are caught per bag, for otherwise
    // openAll() would end with gifts still queued, and openLeftOvers() would wait for a callback
    // that doesn't come.
    for (; gift.Count > 0; gift.Count--) {
        try {
            co_await open(gift);
        } catch (...) {
            logCurrentException("Opening a gift failed");
        }
    }
    if (gift.CloseCallback) gift.CloseCallback();
}

// Behind the loading screen nobody would see it. Later it is expected at once: whoever waits for all rewards, waits for
// this one too.
Routine GiftSubSystem::open(ClaimGiftSignalArgs gift) {
    using enum WidgetDisplayOptions;
    co_await until([this] { return !_guards->isStarting(); });
    // The guard and the expectation below are locals of the coroutine, so both are held until the
    // content is given or the claim fails.
    const Guard machine = _guards->holdAutoSpin();
    const auto isExpected = _rewards->expect();
    const auto reply = _api->ask(calls::postClaimGift, gift.GiftKey);
    co_await reply;
    if (reply->isError() || !reply->result().Data) co_return _faults->report("The " + gift.GiftKey, reply->error());
    const std::vector<Resource>& content = reply->result().Data->GiftResources;
    const std::int64_t credits = sum(content, ResourcesKeys::CREDITS),
                       balls = _benefits->BingoGame ? sum(content, ResourcesKeys::BINGO_BALLS) : 0;
    const auto dialog =
        ask<Vec2>(*_uiManager, WidgetName::GiftRewardPopup, (gift.IsAtOnce ? Additive : Queue) | Animated,
                  GiftWidgetData{.Gift = gift.GiftKey, .Credits = credits, .BingoBalls = balls});
    co_await dialog;
    // The server has already granted the claim, so a failed dialog doesn't hold back the content.
    // It then comes from the middle of a 1280 by 720 stage.
    _rewards->give(content, dialog->isError() ? Vec2{640, 360} : dialog->result());
    if (_analytics) {
        // Cuts the key at its underscore: "minor_gift" becomes "bingo_gift_minor".
        _analytics->postBonusCollect({.bonusSource = "bingo_gift_" + gift.GiftKey.substr(0, gift.GiftKey.find('_')),
                                      .TriggerID = gift.TriggerId},
                                     {credits, balls});
    }
}

// Others may open some of them meanwhile.
Routine GiftSubSystem::openLeftOvers() {
    for (const char* key : ResourcesKeys::GIFTS) {
        // The count read first limits the tries, and the second test sees what others have opened:
        // of 3 bags, one of them opened elsewhere meanwhile, two come here.
        for (std::int64_t count = _resources->getResource(key); count > 0 && _resources->getResource(key) > 0;
             count--) {
            const auto isOpen = std::make_shared<bool>(false);
            _resources->changeResource(key, -1, ChangeType::Instant);
            claimGift({key, "next_session_collect", [isOpen] { *isOpen = true; }});
            co_await until([isOpen] { return *isOpen; });
        }
    }
}

}  // namespace pyxa
