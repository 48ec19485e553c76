#include "game/store/PackageOffer.h"

#include "engine/base/Format.h"
#include "game/store/StoreModel.h"

namespace pyxa {

StoreAnalyticsDetails PackageOffer::describe(const StoreModel& store) const {
    StoreAnalyticsDetails details{.offerOrigin = Origin, .triggerId = Trigger};
    for (std::size_t i = 0; i < Packages.size(); i++) {
        const auto package = store.getPackage(Packages[i]);
        if (!package) continue;
        details.offers.push_back(pyxa::describe(*package, store));
        details.offers.back().OfferPricePoint = static_cast<std::int32_t>(i) + 1;
    }
    return details;
}

MonetizationEventOfferData describe(const IAPPackage& package, const StoreModel& store) {
    const auto award = package.getTotalAward();
    return {.OfferReward = {amountOf(award, ResourcesKeys::CREDITS), amountOf(award, ResourcesKeys::BINGO_BALLS)},
            .OfferPrice = static_cast<float>(package.Cost) / 100,
            .OfferMostPopular = store.storeData().isPackageMostPopular(package.KeyName),
            .OfferBestDeal = store.storeData().isPackageBestDeal(package.KeyName),
            .OfferWheel = package.MultiplierWheel.has_value(),
            .PackageKey = package.KeyName};
}

std::string saleIdOf(const IAPPackage& package, float wheelMultiplier) {
    const std::string sale =
        package.SaleMultiplier > 1 ? engine::numberText(package.SaleMultiplier) + "x_sale" : "null";
    return wheelMultiplier == 0 ? sale : sale + "_" + engine::numberText(wheelMultiplier) + "x_wheel";
}

}  // namespace pyxa
