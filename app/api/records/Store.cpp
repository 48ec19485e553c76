#include "app/api/records/Store.h"

namespace Kelvra::Pyxa {
namespace {

bool holds(const std::vector<StoreTab>& tabs, std::string_view packageId, bool (StorePackage::*mark)() const) {
    auto isIt = [&](const StorePackage& package) { return package.Data == packageId && (package.*mark)(); };
    return std::ranges::any_of(tabs, [&](const StoreTab& tab) { return std::ranges::any_of(tab.Items, isIt); });
}

}  // namespace

std::vector<StorePackage> StoreTab::StoreItems() const {
    return AscendingOrder ? std::vector(Items.rbegin(), Items.rend()) : Items;
}

std::vector<StoreTab> StoreResponseData::VisibleStoreTabs() const {
    std::vector<StoreTab> visible = Tabs;
    std::erase_if(visible, [](const StoreTab& tab) { return tab.Hidden; });
    return visible;
}

bool StoreResponseData::isPackageMostPopular(std::string_view packageId) const {
    return holds(Tabs, packageId, &StorePackage::IsMostPopular);
}

bool StoreResponseData::isPackageBestDeal(std::string_view packageId) const {
    return holds(Tabs, packageId, &StorePackage::IsBestDeal);
}

}  // namespace Kelvra::Pyxa
