#pragma once
#include "app/api/records/AnalyticsData.h"
#include "app/api/records/Store.h"

namespace pyxa {

class StoreModel;
struct StoreTab;

// Who offers a package, and beside which others. Those who make the game learn of it.
struct PackageOffer {
    std::string Origin = "CASHIER";
    std::string Trigger = "MANUAL";
    std::vector<std::string> Packages;  // in the order in which the player sees them
    bool IsOneByOne = false;            // and not beside each other
    std::int32_t PricePoint = 0;        // of what is bought, where that isn't its place among them
    std::string Segment = "";           // of players that it is for, where that isn't the store's
    std::function<bool()> IsOver = {};  // by the time at which the player has made up their mind

    StoreAnalyticsDetails describe(const StoreModel& store) const;
    MonetizationEventOfferData describe(const IAPPackage& package, const StoreModel& store) const;
};

std::vector<std::string> packagesOn(const StoreTab& shelf);

std::string saleIdOf(const IAPPackage& package, float wheelMultiplier = 0);  // "2x_sale_3x_wheel", or "null"

}  // namespace pyxa
