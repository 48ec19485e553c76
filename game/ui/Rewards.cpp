/*
 * Hands granted resources to the player in two rounds. give() starts giveOne() for all that aren't
 * gift bags, waits for them, and then has the bags opened one by one. giveOne() sends a trail to
 * the counter where there is one and changes the balance afterwards. Meanwhile a token from
 * expect() tells others that something is still on its way.
 */
#include "game/ui/Rewards.h"

#include "app/session/PlayerResources.h"
#include "core/operations/WaitUntil.h"
#include "core/ui/ScreenPositionsModel.h"
#include "engine/scene/World.h"
#include "game/ui/DialogsSignals.h"
#include "slots/services/IGiftSubSystem.h"

namespace pyxa {
namespace {

constexpr float flight = 1.3F, counted = 2;  // seconds until the last one is there, and until the counter stands

}  // namespace

std::shared_ptr<Operation<>> Rewards::give(std::vector<Resource> granted, Vec2 from, std::string source) {
    // Held until the routine ends: as long as it lives areAllThere() is false.
    const auto isExpected = expect();
    // Without a gift service bags are treated like any other resource.
    const auto isBag = [this](const Resource& each) { return _gifts && isGift(each); };
    std::vector<std::shared_ptr<Operation<>>> gifts;
    for (const Resource& each : granted) {
        // Started before any is awaited, so that the trails fly side by side.
        if (!isBag(each)) gifts.push_back(giveOne(each, from));
    }
    for (const auto& gift : gifts) co_await gift;
    for (const Resource& bag : granted) {
        if (!isBag(bag)) continue;
        const auto isOpened = std::make_shared<bool>();
        _gifts->claimGift({bag.Key, source, [isOpened] { *isOpened = true; }, true, bag.Value});
        co_await until([isOpened] { return *isOpened; });
    }
    co_return Success{};
}

std::shared_ptr<void> Rewards::expect() {
    // Counts every call, even when the token is shared with an earlier one. The token itself is
    // only watched from here and expires with its last holder.
    _expectedSoFar++;
    auto expected = _expected.lock();
    if (!expected) _expected = expected = std::make_shared<bool>();
    return expected;
}

float Rewards::untilCounted() const {
    return static_cast<float>(std::max(0.0, _countedAt - world().time().now));
}

std::shared_ptr<Operation<>> Rewards::giveOne(Resource granted, Vec2 from) {
    if (!_resources) co_return Failure{"The player has no account"};
    const bool isCoins = granted.Key == ResourcesKeys::CREDITS, isBalls = granted.Key == ResourcesKeys::BINGO_BALLS;
    const char* counter = isCoins   ? ScreenPositionKey::TOP_BAR_CREDITS_COIN
                          : isBalls ? ScreenPositionKey::TOP_BAR_BINGO_BALLS
                                    : "";
    // Where the counter isn't on the screen, or nothing is gained, the balance changes without a
    // flight.
    if (_screenPositions->exist(counter) && granted.Value > 0) {
        // Counted from the start of the flight: 1.3 seconds to arrive leave 0.7 for the counter to
        // run.
        _countedAt = world().time().now + counted;
        const auto hasArrived = std::make_shared<bool>(false);
        const TrailData trail{from, _screenPositions->getPosition(counter), flight, [=] { *hasArrived = true; }};
        isCoins ? _showCoinsTrailSignal->dispatch(trail) : _showBingoBallsTrailSignal->dispatch(trail);
        co_await WaitUntilWithTimeout([=] { return *hasArrived; }, 2 * flight);  // it is theirs, whatever it flies into
    }
    _resources->changeResource(granted.Key, granted.Value, ChangeType::Rolling);
    co_return Success{};
}

}  // namespace pyxa
