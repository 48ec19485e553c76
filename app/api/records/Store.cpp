/*
 * Splits what a purchase brings into base, sale and tier, and picks the store tabs to show. The
 * total is multiplied and rounded first, the sale's part is taken out of it, and the tier gets the
 * remainder, so the three parts add up to the total.
 */
#include "app/api/records/Store.h"

#include "core/utility/MathUtil.h"

namespace pyxa {

namespace {

bool holds(const std::vector<StoreTab>& tabs, std::string_view packageId, bool (StorePackage::*mark)() const) {
    // Name and mark must match on the same entry, as a package can stand in several tabs with
    // different banners. Hidden tabs count too.
    auto isIt = [&](const StorePackage& package) { return package.Data == packageId && (package.*mark)(); };
    return std::ranges::any_of(tabs, [&](const StoreTab& tab) { return std::ranges::any_of(tab.Items, isIt); });
}

}  // namespace

IAPPackage::Award IAPPackage::getTotalAward() const {
    Award award = getBaseAward();
    if (std::int64_t* credits = award.find(ResourcesKeys::CREDITS)) {
        *credits = MathUtil::getRoundedCredits(MathUtil::multiply(*credits, CurrentVIPMultiplier, SaleMultiplier, 3));
    }
    return award;
}

IAPPackage::Award IAPPackage::getSaleAward() const {
    // At a multiplier of 2 half of the total is the sale's: 1500 of 3000.
    const double share = 1 - 1 / Decimal::of(SaleMultiplier).real();
    Award award = getTotalAward();
    for (auto& [key, amount] : award) {
        amount = key != ResourcesKeys::CREDITS
                     ? 0
                     : MathUtil::getRoundedCredits(MathUtil::roundToEven(static_cast<double>(amount) * share));
    }
    return award;
}

IAPPackage::Award IAPPackage::getVIPAward() const {
    const Award base = getBaseAward(), sale = getSaleAward();
    Award award = getTotalAward();
    // Rounding ends up here: 1001 credits without sale or tier become 1010, which leaves 9.
    for (auto& [key, amount] : award) amount -= sale.at(key) + base.at(key);
    return award;
}

std::vector<StorePackage> StoreTab::storeItems() const {
    return AscendingOrder ? std::vector(Items.rbegin(), Items.rend()) : Items;
}

std::vector<StoreTab> StoreResponseData::visibleStoreTabs() const {
    std::vector<StoreTab> visible = Tabs;
    std::erase_if(visible, [](const StoreTab& tab) { return tab.Hidden; });
    return visible;
}

std::string StoreResponseData::firstTab() const {
    const std::vector<StoreTab> tabs = visibleStoreTabs();
    // With no visible tab the default's name is returned, so front() is not called on an empty
    // list.
    const bool isThere = tabs.empty() || std::ranges::count(tabs, DefaultTab, &StoreTab::KeyName) > 0;
    return isThere ? DefaultTab : tabs.front().KeyName;
}

bool StoreResponseData::isPackageMostPopular(std::string_view packageId) const {
    return holds(Tabs, packageId, &StorePackage::isMostPopular);
}

bool StoreResponseData::isPackageBestDeal(std::string_view packageId) const {
    return holds(Tabs, packageId, &StorePackage::isBestDeal);
}

}  // namespace pyxa
