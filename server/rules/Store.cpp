/*
 * Sells packages for play money and refills the purse that pays for them. orderInit writes down an
 * order with the goods as they are at that moment, and postTransactionValidation later takes the
 * money, turns the wheel if the package has one, and gives the goods. Orders are kept with the
 * player, and a paid one stays for a while, so that a repeated validation gets the first result
 * instead of a second purchase. Both steps ask reasonAgainst, since the purse may have changed in
 * between.
 */
#include <algorithm>

#include "core/utility/MathUtil.h"
#include "server/Secret.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;
namespace MathUtil = pyxa::MathUtil;

constexpr std::size_t MOST_ORDERS = 20;  // that are remembered

// The pointer leads into the content's own list, so copy the package before changing it. It is
// null for an unknown key, which reasonAgainst turns into a refusal.
const IAPPackage* findPackage(const Call& call, const std::string& key) {
    const auto& packages = call.content.store.Packages;
    auto package = std::ranges::find(packages, key, &IAPPackage::KeyName);
    return package == packages.end() ? nullptr : &*package;
}

StoreResponse getStore(Call& call) {
    return accept(call.content.store.Store);
}

IAPResponse getIAPPackages(Call& call) {
    IAPResponseData data;
    // Without play money the list stays empty. Otherwise it is a copy, so the amounts for the
    // player's world don't reach the content.
    if (call.playMoney) data.Packages = call.content.store.Packages;
    for (IAPPackage& package : data.Packages) package.Resources = inWorld(call, std::move(package.Resources));
    return accept(std::move(data));
}

// A wheel needs a slice with a weight above zero, because spin walks on through the slices until
// their weights have used up its number.
std::optional<WheelResults> spinWheel(const Call& call, const IAPPackage& package) {
    if (!package.MultiplierWheel) return std::nullopt;
    const auto& slices = package.MultiplierWheel->Slices;
    const std::size_t index = spin(slices, call.random);
    return WheelResults{static_cast<std::int32_t>(index), slices[index].Value};
}

// What the player is told at the till.
std::vector<Resource> goodsOf(const Call& call, IAPPackage package) {
    package.Resources = inWorld(call, std::move(package.Resources));
    package.CurrentVIPMultiplier =
        1 + call.content.players.tierOf(call.player.owned(ResourcesKeys::VIP_POINTS)).StoreBonus;
    std::vector<Resource> goods;
    for (const auto& [key, amount] : package.getTotalAward()) goods.push_back({key, amount});
    return goods;
}

// Runs at payment, not at the order, so the room for bingo balls is that of now: with 45 of at
// most 50, a package of 10 brings 5. The wheel raises the credits alone.
std::vector<Resource> awardOf(const Call& call, std::vector<Resource> goods, const std::optional<WheelResults>& wheel) {
    for (auto& [key, amount] : goods) {
        if (wheel && key == ResourcesKeys::CREDITS) amount = MathUtil::multiply(amount, wheel->Value, 1, 2);
        if (key == ResourcesKeys::BINGO_BALLS)  // as many as there is room for
            amount = std::min(amount, call.player.profile.MaxBingoBall - call.player.owned(key));
    }
    return goods;
}

// Null means that nothing speaks against it. The package is tested before its cost is read, so
// callers may pass what findPackage returned and use it once there is no reason.
const char* reasonAgainst(const Call& call, const IAPPackage* package) {
    if (!call.playMoney) return "Nothing is sold here";
    if (!package) return "There is no such package";
    return call.player.owned(ResourcesKeys::PLAY_MONEY) < package->Cost ? "The purse holds too little" : nullptr;
}

OrderInitResponse orderInit(Call& call, const OrderInitRequest& request) {
    const IAPPackage* package = findPackage(call, request.PurchasableKey);
    if (const char* reason = reasonAgainst(call, package)) return Refusal{0, reason};
    auto& orders = call.player.offers.orders;
    std::erase_if(orders, [&](const OrderState& order) { return !order.Paid && order.EndsAt <= call.now; });
    // New orders go to the end, so the first unpaid one is the oldest of its kind. Paid ones give
    // way last, as they hold the answer for who asks again.
    if (orders.size() >= MOST_ORDERS) {
        const auto unpaid = std::ranges::find_if(orders, [](const OrderState& order) { return !order.Paid; });
        orders.erase(unpaid == orders.end() ? orders.begin() : unpaid);
    }
    const OrderState& order =
        orders.emplace_back(drawSecret(), package->KeyName, call.now + DAY, goodsOf(call, *package));
    return accept(OrderInitResponseData{order.ID, package->Package});
}

// Takes the money and gives what was ordered, both or neither. Who asks again hears what the order has brought. It may
// come in a later visit, in which packages hold more.
TransactionValidationResponse postTransactionValidation(Call& call, const TransactionValidationRequestData& request) {
    auto& orders = call.player.offers.orders;
    const auto order = std::ranges::find(orders, request.TransactionID, &OrderState::ID);
    if (order == orders.end() || order->Package != request.PurchasableKey) {
        return Refusal{ResponseCodes::ErrorFraud, "There is no such order"};
    }
    // Comes before the tests of age and purse: a paid order still answers after its day is over or
    // the money is spent. The changes are those of the first time, the totals those of now.
    if (order->Paid) {
        TransactionValidationResponse refusal = Refusal{ResponseCodes::ErrorTransactionProcessed, "It is paid already"};
        refusal.Data = order->Paid;
        refusal.Data->Resources = call.player.totals();
        return refusal;
    }
    if (order->EndsAt <= call.now) return Refusal{ResponseCodes::ErrorFraud, "The order is too old"};
    const IAPPackage* package = findPackage(call, order->Package);
    if (const char* reason = reasonAgainst(call, package)) return Refusal{ResponseCodes::ErrorFraud, reason};

    TransactionValidationResponseData bought{.MultiplierWheelResults = spinWheel(call, *package)};
    const bool isOld = order->Goods.empty();  // from when the casino didn't keep them
    bought.DeltaResources =
        awardOf(call, isOld ? goodsOf(call, *package) : order->Goods, bought.MultiplierWheelResults);
    // The price travels in the same list as the goods, so one call of give settles both and the
    // game sees the money leave.
    bought.DeltaResources.push_back({ResourcesKeys::PLAY_MONEY, -package->Cost});
    order->Paid = bought;
    call.player.give(bought.DeltaResources);
    call.player.profile.TotalSpendUSD += package->Cost;
    // If this package belongs to the open deal, it is marked as bought, which lets takeDeal hand
    // out the gift.
    countForDeals(call, package->KeyName);
    advanceGoal(call.player, "total_purchases", 1);
    bought.Resources = call.player.totals();
    return accept(std::move(bought));
}

// A paid order can't be cancelled and is answered like an unknown one.
OrderCancelResponse orderCancel(Call& call) {
    auto& orders = call.player.offers.orders;
    const std::string& id = call.variable("OrderID");
    if (std::erase_if(orders, [&](const OrderState& order) { return order.ID == id && !order.Paid; }) == 0) {
        return Refusal{0, "There is no such order"};
    }
    return Accepted{};
}

}  // namespace

std::int64_t fillPurse(Call& call) {
    constexpr std::int64_t pause = 20 * HOUR;  // so that who comes each evening needn't look at the clock
    const PurseContent& purse = call.content.store.Purse;
    std::int64_t& last = call.player.offers.purseAt;
    if (!call.playMoney || call.now < last + pause) return 0;
    // The purse is filled up to its limit at most: with 90 of 100 and a daily 20 it gets 10. A
    // full one gets 0, yet its pause begins anew. A last time of 0 stands for a purse not filled
    // before.
    const std::int64_t room = std::max<std::int64_t>(0, purse.Most - call.player.owned(ResourcesKeys::PLAY_MONEY));
    const std::int64_t brought = std::min(last == 0 ? purse.First : purse.Daily, room);
    call.player.give(ResourcesKeys::PLAY_MONEY, brought);
    last = call.now;
    return brought;
}

Rules storeRules() {
    return {{calls::getStore, getStore},
            {calls::getIAPPackages, getIAPPackages},
            {calls::postTransactionValidation, postTransactionValidation},
            {calls::orderInit, orderInit},
            {calls::orderCancel, orderCancel}};
}

}  // namespace server
