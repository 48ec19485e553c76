#include <algorithm>
#include <cmath>

#include "server/Secret.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace Kelvra::Pyxa;

constexpr std::size_t LONGEST_TRANSACTION = 250;
constexpr std::size_t MOST_ORDERS = 20;

const IAPPackage* findPackage(const Call& call, const std::string& key) {
    const auto& packages = call.content.store.Packages;
    auto package = std::ranges::find(packages, key, &IAPPackage::KeyName);
    return package == packages.end() ? nullptr : &*package;
}

StoreResponse getStore(Call& call) {
    return accept(call.content.store.Store);
}

IAPResponse getIAPPackages(Call& call) {
    return accept(IAPResponseData{call.content.store.Packages});
}

std::optional<WheelResults> spinWheel(const Call& call, const IAPPackage& package) {
    if (!package.MultiplierWheel) return std::nullopt;
    const auto& slices = package.MultiplierWheel->Slices;
    const std::size_t index = spin(slices, call.random);
    return WheelResults{static_cast<std::int32_t>(index), slices[index].Value};
}

std::vector<Resource> awardOf(const Call& call, IAPPackage package, const std::optional<WheelResults>& wheel) {
    package.CurrentVIPMultiplier =
        1 + call.content.players.tierOf(call.player.owned(ResourcesKeys::VIP_POINTS)).StoreBonus;
    std::vector<Resource> award;
    for (auto [key, amount] : package.getTotalAward()) {
        if (wheel && key == ResourcesKeys::CREDITS) amount = std::llrint(static_cast<double>(amount) * wheel->Value);
        award.push_back({key, amount});
    }
    return award;
}

// Nobody can pay here yet: purchases are tests, and each of their transactions counts once.
TransactionValidationResponse postTransactionValidation(Call& call, const TransactionValidationRequestData& request) {
    if (!call.testing) return Refusal{0, "The store has no till yet"};
    const IAPPackage* package = findPackage(call, request.PurchasableKey);
    if (!package) return Refusal{0, "There is no such package"};
    if (request.TransactionID.empty() || request.TransactionID.size() > LONGEST_TRANSACTION) {
        return Refusal{ResponseCodes::ErrorFraud, "This is no transaction"};
    }
    const std::string transaction = request.StoreKey + " " + request.TransactionID;
    auto buyer = call.database.run("SELECT player FROM transactions WHERE id = ?", {transaction});
    if (!buyer.empty()) {
        const bool isOwn = std::stoi(buyer[0][0]) == call.player.number();
        TransactionValidationResponse refusal =
            Refusal{isOwn ? ResponseCodes::ErrorTransactionProcessed : ResponseCodes::ErrorPurchaseFraud,
                    "The transaction was used before"};
        refusal.Data = {.Resources = call.player.totals()};
        return refusal;
    }
    call.database.run("INSERT INTO transactions (id, player) VALUES (?, ?)", {transaction, call.player.number()});

    const std::optional<WheelResults> wheel = spinWheel(call, *package);
    call.player.give(awardOf(call, *package, wheel));
    call.player.profile.TotalSpendUSD += package->Cost;
    call.player.offers.bought = package->KeyName;
    advanceGoal(call.player, "total_purchases", 1);
    return accept(TransactionValidationResponseData{call.player.totals(), wheel});
}

OdrderInitResponse OrderInit(Call& call, const OrderInitRequest& request) {
    const IAPPackage* package = findPackage(call, request.PurchasableKey);
    if (!package) return Refusal{0, "There is no such package"};
    auto& orders = call.player.offers.orders;
    if (orders.size() >= MOST_ORDERS) orders.erase(orders.begin());
    return accept(
        orders.emplace_back(OrderInitResponseData{drawSecret(), call.address + "/products/" + package->Package}));
}

OdrderCancelResponse OrderCancel(Call& call) {
    auto& orders = call.player.offers.orders;
    const std::string& id = call.variable("OrderID");
    if (std::erase_if(orders, [&](const auto& order) { return order.OrderID == id; }) == 0) {
        return Refusal{0, "There is no such order"};
    }
    return Accepted{};
}

}  // namespace

Rules storeRules() {
    return {{"getStore", getStore},
            {"getIAPPackages", getIAPPackages},
            {"postTransactionValidation", postTransactionValidation},
            {"OrderInit", OrderInit},
            {"OrderCancel", OrderCancel}};
}

}  // namespace server
