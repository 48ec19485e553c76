/*
 * Turns an offer into the records that analytics receive, and reads package keys and sale names
 * out of the store's data. The first describe() covers the whole offer and calls the second for
 * each package that the store still has; the second can also be called alone for the one that was
 * bought.
 */
#include "game/store/PackageOffer.h"

#include "engine/base/Format.h"
#include "game/store/StoreModel.h"

namespace pyxa {

StoreAnalyticsDetails PackageOffer::describe(const StoreModel& store) const {
    StoreAnalyticsDetails details{.offerOrigin = Origin,
                                  .triggerId = Trigger,
                                  .segment = Segment.empty() ? store.storeData().MonetizationSegment : Segment};
    // A key that the store doesn't know is left out but still takes up its place: if the second of
    // three is gone, the third keeps price point 3.
    for (const std::string& key : Packages) {
        if (const auto package = store.getPackage(key)) details.offers.push_back(describe(*package, store));
    }
    return details;
}

// One that stands alone is neither the first nor the best of any.
MonetizationEventOfferData PackageOffer::describe(const IAPPackage& package, const StoreModel& store) const {
    const auto award = package.getTotalAward();
    // A package that isn't in the list gets the place after the last: beside three others its
    // price point is 4.
    const auto place = std::ranges::find(Packages, package.KeyName) - Packages.begin();
    // Cost is in hundredths, so 499 becomes 4.99.
    return {.OfferReward = {amountOf(award, ResourcesKeys::CREDITS), amountOf(award, ResourcesKeys::BINGO_BALLS)},
            .OfferPrice = static_cast<float>(package.Cost) / 100,
            .OfferPricePoint = IsOneByOne ? 1 : static_cast<std::int32_t>(place) + 1,
            .OfferMostPopular = !IsOneByOne && store.storeData().isPackageMostPopular(package.KeyName),
            .OfferBestDeal = !IsOneByOne && store.storeData().isPackageBestDeal(package.KeyName),
            .OfferWheel = package.MultiplierWheel.has_value(),
            .PackageKey = package.KeyName};
}

std::vector<std::string> packagesOn(const StoreTab& shelf) {
    std::vector<std::string> packages;
    for (const StorePackage& place : shelf.storeItems()) packages.push_back(place.Data);
    return packages;
}

std::string saleIdOf(const IAPPackage& package, float wheelMultiplier) {
    // Without a sale the word "null" stays in front of the wheel's part: a wheel that gave 3 makes
    // "null_3x_wheel".
    const std::string sale =
        package.SaleMultiplier > 1 ? engine::numberText(package.SaleMultiplier) + "x_sale" : "null";
    return wheelMultiplier == 0 ? sale : sale + "_" + engine::numberText(wheelMultiplier) + "x_wheel";
}

}  // namespace pyxa
