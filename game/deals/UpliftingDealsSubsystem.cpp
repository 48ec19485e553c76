/*
 * Keeps the player's chain of deals in step with the server. A sync loads the chain, checks it
 * against the store and gives it a timer, and the chain runs only while that timer does. A free
 * claim or a purchase asks the server for the next position, and moveOn stores the answer. A claim
 * that fails ends in another sync, so the position is never guessed here. Claims stop a running
 * update first, so that it can't store its chain in the middle of one.
 */
#include "game/deals/UpliftingDealsSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/session/PlayerSignals.h"
#include "app/session/ShellSignals.h"
#include "core/logging/LogMan.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/navigation/Navigation.h"
#include "game/store/PurchasingSubsystem.h"
#include "game/store/StoreModel.h"
#include "game/ui/Rewards.h"

namespace pyxa {
namespace {

ILog& log() {
    static ILog& log = LogMan::getClassLogger<UpliftingDealsSubsystem>();
    return log;
}

}  // namespace

void UpliftingDealsSubsystem::construct() {
    _purchasing->OnBought.add<&UpliftingDealsSubsystem::onBought>(*this);
    _playerArrivedSignal->addListener<&UpliftingDealsSubsystem::sync>(*this);
    _playerReplacedSignal->addListener<&UpliftingDealsSubsystem::sync>(*this);
    _store->Renewed.add<&UpliftingDealsSubsystem::sync>(*this);
}

// CurrentDeal keeps counting after the last deal, so the remainder gives the place: with 3 deals,
// 7 becomes 1. An empty chain divides by 1 instead of 0, and the 0 that comes out is then no valid
// index.
std::size_t UpliftingDealsSubsystem::convertedDeal() const {
    return static_cast<std::size_t>(_chain.CurrentDeal) % std::max<std::size_t>(1, _chain.Deals.size());
}

void UpliftingDealsSubsystem::sync() {
    _update.stop();
    _update = start(update());
}

Routine UpliftingDealsSubsystem::update() {
    std::shared_ptr<Operation<UpliftingDealsResponseData>> chain;
    // The lambda stores each attempt in chain, so the result read below belongs to the last one.
    co_await untilAnswered([&] { return chain = load(); });
    set(chain->result());
}

// A chain is there once the store knows what it sells.
std::shared_ptr<Operation<UpliftingDealsResponseData>> UpliftingDealsSubsystem::load() {
    const auto reply = _api->ask(calls::getUpliftingDealsConfig);
    co_await reply;
    if (reply->isError()) co_return Failure{reply->error()};
    // The packages have to be there before set looks them up, or paid deals would count as unsold.
    if (!_store->isValid()) {
        const auto store = _store->load();
        co_await store;
        if (store->isError()) co_return Failure{store->error()};
    }
    // An answer without data becomes an empty chain, which set leaves without a timer.
    co_return reply->result().Data.value_or(UpliftingDealsResponseData());
}

// One with a package that the store doesn't sell would end there: it isn't shown.
void UpliftingDealsSubsystem::set(const UpliftingDealsResponseData& chain) {
    _chain = chain;
    _isBought = false;
    // Free deals pass without a lookup; a single missing package stops the whole chain.
    const bool isSold = std::ranges::all_of(
        chain.Deals, [this](const Deals& deal) { return deal.isFree() || _store->getPackage(deal.PurchasableID); });
    // Both times come from the same answer, so the device's clock has no part in it: an end at
    // 1000 and a current time of 400 leave 600. Zero or less means no timer.
    const std::int64_t left = isSold && !chain.Deals.empty() ? chain.EndAt - chain.CurrentTime : 0;
    // The timer is shared and may outlive this pointer; still connected, the old one could start a
    // sync for a chain that is gone.
    if (_timer) _timer->OnTimerFinished.clear();
    _timer = left > 0 ? _timersManager->createNewTimer(left, chain.EndAt, TimeCheatType::None) : nullptr;
    if (_timer) _timer->OnTimerFinished.add<&UpliftingDealsSubsystem::sync>(*this);  // another chain follows
}

std::shared_ptr<Operation<>> UpliftingDealsSubsystem::claimFreeDeal(Vec2 from) {
    const auto isExpected = _rewards->expect();
    _update.stop();
    const auto reply = _api->ask(calls::postNextUpliftingDealAfterFree);
    co_await reply;
    if (reply->isError() || !reply->result().Data) {
        _faults->report("The free deal", reply->error());
        sync();
        co_return Failure{"The free deal isn't booked: " + reply->error()};
    }
    // Points into the reply, which this routine holds until it ends.
    const std::vector<Resource>& gift = reply->result().Data->Resources;
    moveOn(reply->result().Data->CurrentDeal);
    _rewards->give(gift, from, "uplifting_deals");
    const RewardAmountData counted{sum(gift, ResourcesKeys::CREDITS), sum(gift, ResourcesKeys::BINGO_BALLS)};
    const bool isCounted =
        counted.coinsAmount > 0 || counted.bingoBallsAmount > 0;  // gift bags have a report of theirs
    // Analytics is optional, hence the test for null.
    if (_analytics && isCounted)
        _analytics->postBonusCollect({.bonusSource = "uplifting_deals_bonus", .TriggerID = "uplifting_deals"}, counted);
    co_return Success{};
}

// One that was paid for is never sold again.
std::shared_ptr<Operation<>> UpliftingDealsSubsystem::buyDeal(PackageOffer offer) {
    // When the open deal is already paid for, the purchase is skipped and only the wait for the
    // next one is left.
    if (!_isBought) {
        offer.IsOneByOne = false;
        // Counts from 1: the first deal of the chain is price point 1.
        offer.PricePoint = static_cast<std::int32_t>(convertedDeal()) + 1;
        // The UID is copied, so the offer also ends when another chain takes the place of this
        // one, not only when time runs out.
        offer.IsOver = [this, chain = _chain.UID] { return !isRunning() || _chain.UID != chain; };
        const auto purchase = _purchasing->buy(_chain.Deals[convertedDeal()].PurchasableID, std::move(offer));
        co_await purchase;
        if (purchase->isError()) co_return Failure{purchase->error()};
    }
    // The flag falls in moveOn after a claim, or in set when the claim failed and a sync had to
    // follow.
    co_await until([this] { return !_isBought; });
    co_return Success{};
}

// Also late, and wherever it was for sale.
void UpliftingDealsSubsystem::onBought(const IAPPackage& package) {
    // The flag also keeps a second report of the same purchase from claiming twice.
    if (!isRunning() || _isBought || _chain.Deals[convertedDeal()].PurchasableID != package.KeyName) return;
    _isBought = true;
    claimDeal();
}

std::shared_ptr<Operation<>> UpliftingDealsSubsystem::claimDeal() {
    _update.stop();
    const auto reply = _api->ask(calls::postNextUpliftingDeal);
    co_await reply;
    if (reply->isError() || !reply->result().Data) {
        log().w("The next deal isn't open yet: {0}", {reply->error()});
        sync();  // which opens it
        co_return Failure{reply->error()};
    }
    moveOn(reply->result().Data->CurrentDeal);
    co_return Success{};
}

void UpliftingDealsSubsystem::moveOn(std::int32_t currentDeal) {
    _chain.CurrentDeal = currentDeal;
    _isBought = false;
}

}  // namespace pyxa
