#pragma once
#include "app/api/records/AnalyticsData.h"
#include "app/api/records/Store.h"

namespace pyxa {

class StoreModel;

// Who offers a package, and beside which others. Those who make the game learn of it.
struct PackageOffer {
    std::string Origin = "CASHIER";
    std::string Trigger = "MANUAL";
    std::vector<std::string> Packages;  // as the player sees them
    bool IsOneByOne = false;            // and not beside each other

    StoreAnalyticsDetails describe(const StoreModel& store) const;
    MonetizationEventOfferData describe(const IAPPackage& package, const StoreModel& store) const;
};

std::string saleIdOf(const IAPPackage& package, float wheelMultiplier = 0);  // "2x_sale_3x_wheel", or "null"

}  // namespace pyxa
