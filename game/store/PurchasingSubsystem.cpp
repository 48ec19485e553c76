/*
 * Sells packages for play money and follows each order until the casino has decided on it. buy()
 * runs pay(), which asks the player, opens an order, keeps a record of it and waits for settle();
 * then bring() hands out the goods. If the answer is slow, bringLater() takes over and _isAwaited
 * blocks further purchases. Records left by an earlier run are settled by finishFormer(), and
 * tellOfFormer() shows afterwards what came of them. Each outcome goes to analytics where there
 * are any.
 */
#include "game/store/PurchasingSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/session/IStatsService.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/PlayerResources.h"
#include "app/session/SessionInfoModel.h"
#include "app/session/StatsKeys.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/WheelDialog.h"
#include "game/store/StoreModel.h"
#include "game/store/Till.h"
#include "game/store/TransactionComplete.h"
#include "game/ui/Rewards.h"
#include "slots/services/IAchievementSubsystem.h"

namespace pyxa {

using enum WidgetDisplayOptions;

namespace {

constexpr double patience = 10;     // seconds until the player may go on without the casino's answer
constexpr double betweenTries = 2;  // seconds

constexpr const char* busy = "Your last purchase is still on its way. Please wait until it is here.";
constexpr const char* unknown = "This isn't for sale any more.";
constexpr const char* late = "This deal has just ended. Nothing was bought, and your play money is still yours.";
constexpr const char* silent = "The casino doesn't answer. Nothing was bought, and your play money is still yours.";
constexpr const char* slow =
    "The casino takes its time. Your purchase is safe: it comes as soon as there is an answer, or when you next start "
    "the game.";

ILog& log() {
    static ILog& log = LogMan::getClassLogger<PurchasingSubsystem>();
    return log;
}

// Anything else may mean that the casino hasn't understood, or that it wasn't the casino that answered.
bool isFinal(const Operation<TransactionValidationResponse>& reply) {
    const TransactionValidationResponse& answer = reply.result();
    // An order that was already processed is final too: if the answer to one try is lost, the next
    // try may get this code, and asking on would never end.
    return !isLost(reply) && (answer.Success || answer.Code == ResponseCodes::ErrorTransactionProcessed ||
                              ResponseCodes::isFraudPurchaseError(answer.Code));
}

// What flies to its counter and is added there.
std::vector<Resource> countedOf(const std::vector<Resource>& goods) {
    std::vector<Resource> counted;
    for (const Resource& each : goods) {
        // Amounts of 0 are left out. If nothing remains, bring() shows neither wheel nor receipt.
        if (std::ranges::count(ResourcesKeys::PAYABLE, each.Key) > 0 && each.Value > 0) counted.push_back(each);
    }
    return counted;
}

TransactionCompleteWidgetData summaryOf(const std::vector<Resource>& goods) {
    return {.CreditsAdded = sum(goods, ResourcesKeys::CREDITS),
            .VIPPointsAdded = sum(goods, ResourcesKeys::VIP_POINTS),
            .BingoBallsPointsAdded = sum(goods, ResourcesKeys::BINGO_BALLS)};
}

// "1.5X", or "+50%" where the casino wants it so.
std::string factorText(const MultiplierWheel& wheel, float factor) {
    if (wheel.DisplayFormat != "percents") return numberText(factor) + "X";
    return "+" + std::to_string(std::lrint(factor * 100 - 100)) + "%";
}

// The casino has turned it already.
WheelDialogData multiplierWheel(const IAPPackage& package, const TransactionValidationResponseData& goods) {
    // Both the package's wheel and the casino's result must be there; bring() checks them before
    // it calls this.
    const WheelResults& result = *goods.MultiplierWheelResults;
    std::vector<std::string> wedges;
    const MultiplierWheel& wheel = *package.MultiplierWheel;
    for (const Slice& slice : wheel.Slices) wedges.push_back(factorText(wheel, slice.Value));
    const std::int64_t credits = amountOf(package.getTotalAward(), ResourcesKeys::CREDITS);
    // The total is what was really delivered. It isn't worked out here from the coins and the
    // factor, so the dialog can't promise another sum than the one that is given.
    const WheelPrize prize{.Wedge = result.SliceIndex,
                           .Lines = {{"coin", "#f6a010", "YOUR COINS", StringUtil::getPriceFormat(credits)},
                                     {"wheel", "#f0a010", "THE WHEEL", factorText(wheel, result.Value)}},
                           .Total = sum(goods.DeltaResources, ResourcesKeys::CREDITS)};
    // Turning the wheel only hands back the prize that is already known. The lambda holds a copy
    // of it, as it is called after this function has returned.
    return {.Title = "LUCKY WHEEL",
            .Wedges = std::move(wedges),
            .Offer = "Your coins are yours. Now see how many times!",
            .Button = "SPIN",
            .Turn = [prize]() -> std::shared_ptr<Operation<WheelPrize>> { co_return WheelPrize(prize); }};
}

}  // namespace

std::string PurchasingSubsystem::priceOf(const std::string& package) const {
    const auto sold = _store->getPackage(package);
    return sold ? priceText(sold->Cost) + " play" : "";
}

// The package is worth what it was when the player saw it, even if it lifts them into the next VIP tier.
std::shared_ptr<Operation<>> PurchasingSubsystem::buy(std::string key, PackageOffer offer) {
    const auto isExpected = _rewards->expect();
    _isCanceled = false;
    const auto package = _store->getPackage(key);
    // When the casino is slow, pay() ends with a failure although its order is still open.
    // _isAwaited covers the time from then until the goods or a refusal have come.
    const bool isBusy = isBuying() || _isAwaited;
    if (isBusy || !package) {
        tell(isBusy ? busy : unknown);
        isBusy ? reportError(CmdErrorCodes::SIMULTANEOUS_PURCHASES_NOT_ALLOWED, "SimultaneousPurchasesNotAllowed")
               : reportError(CmdErrorCodes::PACKAGE_NOT_FOUND, "Package with id: " + key + " could not be found!");
        co_return Failure{isBusy ? busy : unknown};
    }
    const auto purchase = pay(*package, offer);
    _purchase = purchase;
    co_await purchase;
    if (purchase->isError()) {
        log().w("{0} wasn't bought: {1}", {key, purchase->error()});
        tell(purchase->error());
        // A slow purchase isn't reported as failed, since its outcome is still open; bringLater()
        // reports it.
        if (!_isAwaited) reportOffer(offer, MonetizationOfferStates::failed);
        co_return Failure{purchase->error()};
    }
    // Closing the till without paying ends in a Failure like any fault, but sets this flag and
    // shows no alert, so that the two can be told apart.
    _isCanceled = !purchase->result();
    if (_isCanceled) co_return Failure{"The player has thought better of it"};
    // Not awaited: the purchase counts as done while the wheel and the receipt may still be on the
    // screen. bring() takes copies of all that it needs, so it can go on after this has ended.
    bring(*purchase->result(), *package, offer);
    co_return Success{};
}

void PurchasingSubsystem::tell(std::string reason) {
    _uiManager->present(
        WidgetName::DialogAlert, Additive | Animated,
        ShowAlertArgs{
            .Message = std::move(reason), .Title = _isAwaited ? "ON ITS WAY" : "NOTHING BOUGHT", .Symbol = "chest"});
}

std::shared_ptr<Operation<std::optional<PurchasingSubsystem::Goods>>> PurchasingSubsystem::pay(IAPPackage package,
                                                                                               PackageOffer offer) {
    // The purse is shown as it is now, and the answer is whether the player wants to pay.
    const auto answer =
        ask<bool>(*_uiManager, WidgetName::DialogTill, Additive | Animated,
                  TillWidgetData{.Package = package, .Purse = _resources->getResource(ResourcesKeys::PLAY_MONEY)});
    co_await answer;
    if (answer->isError()) co_return Failure{answer->error()};
    // Empty but no failure: the player has decided against it.
    if (!answer->result()) co_return std::nullopt;
    // Asked after the till has closed, because the deal can run out while the player thinks. No
    // order has been opened yet, so there is nothing to cancel.
    if (offer.IsOver && offer.IsOver()) co_return Failure{late};

    // Held until this coroutine ends, so that each way out below unlocks the screen.
    const Guard screen = _guards->lockScreen(true, "Your purchase is on its way.");
    const auto order = _api->ask(calls::orderInit, {package.KeyName});
    if (!co_await within(patience, order)) {
        // The order may still come after the ten seconds. cancel() goes on waiting for it alone,
        // while the player is told that nothing was bought.
        cancel(order);
        co_return Failure{silent};
    }
    if (order->isError()) {
        log().w("The casino takes no order for {0}: {1}", {package.KeyName, order->error()});
        reportError(CmdErrorCodes::PURCHASES_INIT_FAILURE, "Order init error: " + order->error());
        co_return Failure{silent};
    }
    const PendingPurchaseData purchase{order->result().Data->OrderID, package.KeyName, _sessionInfo->PID};
    // Kept before the casino is first asked to validate the order. If the game ends from here on,
    // finishFormer() finds the record at a later start and asks again. If it can't be kept, the
    // purchase goes on without this protection.
    const std::string fault = _records.keep(purchase.OrderID, toJson(purchase));
    if (!fault.empty()) log().e("If the game ends now, nobody knows of a purchase: {0}", {fault});

    const auto delivery = settle(purchase);
    if (!co_await within(patience, delivery)) {
        // Takes over the operation that is already running instead of starting another. It has to
        // set _isAwaited before buy() sees the failure, since the alert's title and the report
        // depend on it.
        bringLater(delivery, package, offer);
        co_return Failure{slow};
    }
    if (delivery->isError()) co_return Failure{delivery->error()};
    co_return std::optional(delivery->result());
}

// One that comes when the player has been told that nothing was bought.
std::shared_ptr<Operation<>> PurchasingSubsystem::cancel(std::shared_ptr<Operation<OrderInitResponse>> order) {
    co_await order;
    // An order that was never opened needs no cancellation.
    if (order->isError()) co_return Success{};
    const auto reply = _api->ask(calls::orderCancel, order->result().Data->OrderID);
    co_await reply;
    if (reply->isError()) {
        reportError(CmdErrorCodes::PURCHASES_INIT_FAILURE, "Order Cancellation error: " + reply->error(),
                    "Purchase Cancellation Error");
    }
    co_return Success{};
}

std::shared_ptr<Operation<TransactionValidationResponse>> PurchasingSubsystem::send(
    const PendingPurchaseData& purchase) {
    return _api->ask(calls::postTransactionValidation,
                     {.PurchasableKey = purchase.Package, .TransactionID = purchase.OrderID});
}

// Asks until there is an answer.
std::shared_ptr<Operation<PurchasingSubsystem::Goods>> PurchasingSubsystem::settle(PendingPurchaseData purchase) {
    std::string lastFailure;  // told once, however often the casino is asked
    for (;;) {
        const auto reply = send(purchase);
        co_await reply;
        // Whether it is sold or refused, a final answer closes the order, so its record goes in
        // both cases. Anything else leaves the record and leads to another try after two seconds.
        if (isFinal(*reply)) {
            _records.drop(purchase.OrderID);
            if (reply->result().Data) co_return Goods(*reply->result().Data);
            reportError(CmdErrorCodes::PURCHASES_VALIDATION_FRAUD_ERROR,
                        "Validation fraud error: " + reply->result().Error);
            co_return Failure{"The casino hasn't sold it: " + reply->result().Error + "."};
        }
        // Only a failure that differs from the last one is reported: timeouts at three tries in a
        // row make one report, not three.
        if (reply->error() != lastFailure) {
            reportError(CmdErrorCodes::PURCHASES_TRANSACTION_VALIDATION_ERROR,
                        "Transaction validation failed: " + reply->error());
        }
        lastFailure = reply->error();
        co_await realSeconds(betweenTries);
    }
}

// By now the player does something else, which is not to be disturbed. Until then they buy nothing else, or they might
// pay for the same deal twice.
std::shared_ptr<Operation<>> PurchasingSubsystem::bringLater(std::shared_ptr<Operation<Goods>> delivery,
                                                             IAPPackage package, PackageOffer offer) {
    const auto isExpected = _rewards->expect();
    // Stays set over both waits below, so buy() refuses other packages until the late one can be
    // shown.
    _isAwaited = true;
    co_await delivery;
    const auto turn = _guards->waitForTurn("A late purchase");
    co_await turn;
    // Cleared before tell(), which would otherwise put "ON ITS WAY" over a refusal.
    _isAwaited = false;
    if (delivery->isError()) {
        reportOffer(offer, MonetizationOfferStates::failed);
        tell(delivery->error());
    } else {
        co_await bring(delivery->result(), package, offer);
    }
    co_return Success{};
}

// Coins wait until the player has seen them. All else is there at once.
std::shared_ptr<Operation<>> PurchasingSubsystem::bring(Goods goods, IAPPackage package, PackageOffer offer) {
    const auto isExpected = _rewards->expect();
    const std::vector<Resource> counted = countedOf(goods.DeltaResources);
    // Set only if there is something to show. The guard below clears it on each way out, also when
    // the coroutine ends early.
    _isTelling = !counted.empty();
    Guard telling([this] { _isTelling = false; });
    StoreAnalyticsDetails seen = offer.describe(*_store);  // a new tier adds to it
    for (const Resource& each : goods.DeltaResources) {
        const bool isCounted = std::ranges::count(ResourcesKeys::PAYABLE, each.Key) > 0;
        if (!isCounted) _resources->changeResource(each.Key, each.Value, ChangeType::Instant);
    }
    _playerData->TotalSpendUSD += package.Cost;
    _playerData->setChanging();
    // Comes before report(), which reads this count for its details.
    _stats->postStat(StatsKeys::PURCHASE_COUNT, POSTStatOperation::incr, 1);
    _achievementTrackSignal->dispatch(
        {AchievementID::total_purchases, 1, AchievementTrackData::ValueChangeType::Relative});
    report(std::move(seen), offer, package, goods);
    OnBought(package);
    if (counted.empty()) co_return Success{};
    // The package promises a wheel and the answer holds its result; without either of them there
    // is nothing to turn.
    if (package.MultiplierWheel && goods.MultiplierWheelResults) {
        co_await showWheel(*_uiManager, multiplierWheel(package, goods));
    }
    const auto dialog =
        _uiManager->present(WidgetName::DialogTransactionComplete, Stack | Animated, summaryOf(goods.DeltaResources));
    co_await dialog;
    // The receipt is captured by value, so it stays valid while this waits. If there is none, the
    // wait ends at once and the coins are given all the same.
    co_await until([receipt = dialog->result()] { return !receipt || receipt->isDismissed(); });
    telling.release();  // while it goes, so that a new tier is celebrated before all that has waited behind it
    co_await _rewards->give(counted, Stage::current().size * 0.5F);
    co_return Success{};
}

void PurchasingSubsystem::reportError(int code, std::string message, const char* title) {
    if (!_analytics) return;
    _analytics->postErrorEvent({.ErrorType = EventErrorType::PurchaseError,
                                .ErrorCode = code,
                                .ErrorTitle = title,
                                .ErrorMessage = std::move(message)});
}

bool PurchasingSubsystem::canBuyCoins() const {
    const std::int64_t purse = _resources->getResource(ResourcesKeys::PLAY_MONEY);
    const auto isInReach = [&](const StorePackage& item) {
        const auto package = _store->getPackage(item.Data);
        // A package that costs exactly what the purse holds is in reach. One that the store no
        // longer has, or that holds only bingo balls, doesn't count.
        return package && package->Cost <= purse && amountOf(package->getTotalAward(), ResourcesKeys::CREDITS) > 0;
    };
    return std::ranges::any_of(_store->storeData().visibleStoreTabs(),
                               [&](const auto& tab) { return std::ranges::any_of(tab.Items, isInReach); });
}

StoreAnalyticsDetails PurchasingSubsystem::describe(const PackageOffer& offer, MonetizationOfferStates state) const {
    StoreAnalyticsDetails details = offer.describe(*_store);
    details.purchaseCount = _stats->getStat(StatsKeys::PURCHASE_COUNT);
    details.state = state;
    return details;
}

void PurchasingSubsystem::reportOffer(const PackageOffer& offer, MonetizationOfferStates state) {
    if (_analytics) _analytics->postMonetizationEvent(describe(offer, state), {});
}

void PurchasingSubsystem::reportStore(MonetizationOfferStates state) {
    if (!_analytics) return;
    // The empty offer names no packages, so this fills in only the origin, the trigger, the
    // segment, the count and the state.
    StoreAnalyticsDetails details = describe({}, state);
    for (const StoreTab& shelf : _store->storeData().visibleStoreTabs()) {
        // Each shelf is described as an offer of its own, so the price points start again on each:
        // shelves of three and two packages give 1, 2, 3, 1, 2.
        std::ranges::move(PackageOffer{.Packages = packagesOn(shelf)}.describe(*_store).offers,
                          std::back_inserter(details.offers));
    }
    _analytics->postMonetizationEvent(details, {});
}

void PurchasingSubsystem::report(StoreAnalyticsDetails details, const PackageOffer& offer, const IAPPackage& package,
                                 const Goods& goods) {
    if (!_analytics) return;
    // The offer was described before the goods were booked; the count, the state and the purchase
    // itself are added only now.
    details.purchaseCount = _stats->getStat(StatsKeys::PURCHASE_COUNT);
    details.state = MonetizationOfferStates::completed;
    const auto& wheel = goods.MultiplierWheelResults;
    // Without a wheel's result the factor is 0, and saleIdOf() then leaves the wheel out of the
    // name.
    details.saleId = saleIdOf(package, wheel ? wheel->Value : 0);
    details.purchased = offer.describe(package, *_store);
    // Replaces the place that describe() has found, which would be one past the end for a package
    // that isn't listed in the offer.
    if (offer.PricePoint != 0) details.purchased->OfferPricePoint = offer.PricePoint;
    details.vipPointsGain = sum(goods.DeltaResources, ResourcesKeys::VIP_POINTS);
    const std::int64_t credits = sum(goods.DeltaResources, ResourcesKeys::CREDITS),
                       balls = sum(goods.DeltaResources, ResourcesKeys::BINGO_BALLS);
    // For a wheel that was bought, the transaction waits in _unplayedWheel until reportPlay()
    // knows what was won. The monetization event below doesn't wait.
    if (offer.Origin == wheelOrigin) {
        _unplayedWheel = details;
    } else {
        _analytics->postTransaction(details, {credits, balls});
    }
    _analytics->postMonetizationEvent(details, {credits, balls});
}

// Only now there is something that the player has paid for.
void PurchasingSubsystem::reportPlay(const std::vector<Resource>& won) {
    // Nothing waits after a play that wasn't paid for, or after a second call, since the details
    // are cleared once they are sent.
    if (!_unplayedWheel) return;
    _unplayedWheel->saleId = "daily_bonus";
    _analytics->postTransaction(*_unplayedWheel,
                                {sum(won, ResourcesKeys::CREDITS), sum(won, ResourcesKeys::BINGO_BALLS)});
    _unplayedWheel.reset();
}

// Those of another player wait until that one is back.
std::shared_ptr<Operation<>> PurchasingSubsystem::finishFormer() {
    for (const KeptRecords::Record& record : _records.takeOver()) {
        PendingPurchaseData purchase;
        const std::string fault = fromJson(record.Json, purchase);
        if (!fault.empty()) {  // what was paid for is booked all the same
            log().e("A purchase that was kept can't be read: {0}", {fault});
            // Dropped by the record's own name, as there is no order number to be read from it.
            _records.drop(record.Name);
        }
        if (!fault.empty() || purchase.Player != _sessionInfo->PID) continue;
        const auto reply = send(purchase);
        // Each record gets five seconds, one after the other, so three without an answer take
        // fifteen. Without a final answer the record isn't dropped here.
        if (!co_await within(patience / 2, reply) || !isFinal(*reply)) continue;
        _records.drop(purchase.OrderID);
        if (!reply->result().Data) continue;
        // Kept only to be shown by tellOfFormer(). Unlike bring(), neither of the two changes the
        // player's resources.
        _former.push_back(*reply->result().Data);
        _stats->postStat(StatsKeys::PURCHASE_COUNT, POSTStatOperation::incr, 1);
    }
    co_return Success{};
}

void PurchasingSubsystem::tellOfFormer() {
    // The list is emptied before the first dialog is presented, so a second call shows nothing
    // twice.
    for (const Goods& goods : std::exchange(_former, {})) {
        TransactionCompleteWidgetData summary = summaryOf(goods.DeltaResources);
        summary.IsFormer = true;
        // A delivery of VIP points alone gets no dialog.
        if (summary.CreditsAdded > 0 || summary.BingoBallsPointsAdded > 0)
            _uiManager->present(WidgetName::DialogTransactionComplete, Queue | Animated, summary);
    }
}

}  // namespace pyxa
