/*
 * Loads what the casino sells and answers questions about it: what a package holds for this
 * player, whether they can use it, and which shelf has the best offer. The store and the packages
 * come from two server calls but are replaced together, so a failed load leaves the former pair in
 * place. Shelves name their packages by key, and those keys are looked up in the package list.
 */
#include "game/store/StoreModel.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Progression.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/PlayerResources.h"
#include "app/session/VipTierConfig.h"
#include "core/commands/CmdErrorCodes.h"
#include "game/store/CasinoPictures.h"

namespace pyxa {

std::shared_ptr<Operation<>> StoreModel::load() {
    const auto store = _api->ask(calls::getStore);
    const auto packages = _api->ask(calls::getIAPPackages);
    co_await store;
    co_await packages;
    if (packages->isError()) reportPackages(isLost(*packages), packages->error());
    // One error text is enough to fail the load. Nothing has been assigned yet, so the former
    // shelves stay.
    const std::string failure = store->error() + packages->error();
    if (!failure.empty()) co_return Failure{"The store is closed: " + failure};
    _data = store->result().Data.value_or(StoreResponseData());
    _packages = packages->result().Data.value_or(IAPResponseData()).Packages;
    if (!_data.Background.empty()) _pictures->fetch(_data.Background);
    // The first load fills an empty store and renews nothing, so listeners hear from the second
    // one on. The count also feeds isValid() and edition().
    if (_loads++ > 0) Renewed();
    co_return Success{};
}

void StoreModel::reportPackages(bool isLost, const std::string& failure) {
    if (!_analytics) return;
    _analytics->postErrorEvent({.ErrorType = EventErrorType::PurchaseError,
                                .ErrorCode = isLost ? CmdErrorCodes::IAP_PACKAGE_OBTAIN_ERROR_GENERIC
                                                    : CmdErrorCodes::IAP_PACKAGE_OBTAIN_ERROR,
                                .ErrorTitle = "Purchase Error",
                                .ErrorMessage = "IAP Packages obtaining error: " + failure});
}

std::optional<IAPPackage> StoreModel::getPackage(std::string_view key) const {
    const auto found = std::ranges::find(_packages, key, &IAPPackage::KeyName);
    if (found == _packages.end()) return std::nullopt;
    // The tier's multiplier goes into a copy; the stored package stays free of it, as the tier may
    // change before the next call.
    IAPPackage package = *found;
    package.CurrentVIPMultiplier = vipMultiplier();
    return package;
}

float StoreModel::vipMultiplier() const {
    if (!_vipTiers->isInitialized()) return 1;
    return _vipTiers->storeMultiplierFromVipTier(_vipTiers->vipTierFromPoints(_resources->getVIPPoints()));
}

bool StoreModel::isOfUse(const IAPPackage& package) const {
    // Packages without balls pass at once. Otherwise the balls must fit whole: with 90 held and a
    // limit of 100, a package of 10 is of use and one of 11 is not.
    const std::int64_t balls = amountOf(package.getBaseAward(), ResourcesKeys::BINGO_BALLS);
    return balls == 0 || (_benefits->BingoGame && _resources->getBingoBalls() + balls <= _playerData->MaxBingoBall);
}

std::pair<StoreOffer, std::string> StoreModel::findBestOffer() const {
    std::pair best{StoreOffer::None, std::string()};
    for (const StoreTab& tab : _data.visibleStoreTabs()) {
        for (const StorePackage& item : tab.Items) {
            const auto package = std::ranges::find(_packages, item.Data, &IAPPackage::KeyName);
            if (package == _packages.end()) continue;
            // A package with both a sale and a wheel counts as a sale.
            const StoreOffer offer = package->SaleMultiplier > 1 ? StoreOffer::Sale
                                     : package->MultiplierWheel  ? StoreOffer::Wheel
                                                                 : StoreOffer::None;
            // Offers are compared by their order in the enum, None, Wheel, Sale. Being strictly
            // greater keeps the first shelf among equals: a wheel on the first and third shelf
            // gives the first, but a sale on the second beats both.
            if (offer > best.first && isOfUse(*package)) best = {offer, tab.KeyName};
        }
    }
    return best;
}

}  // namespace pyxa
