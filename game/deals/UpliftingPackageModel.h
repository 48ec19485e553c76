#pragma once
#include "app/api/records/Offers.h"
#include "app/api/records/Store.h"

namespace pyxa {

PYXA_ENUM(UpliftingResources, int, None, Credits, Balls, Wheel, MinorGift, MajorGift, GrandGift, HugeGift, VIPPoints);

// What a deal brings and costs, as its card tells it. Bingo balls are kept from players without bingo.
struct UpliftingPackageModel {
    std::string ID;          // of the package; empty: a gift
    std::int32_t Price = 0;  // play money, in cents
    engine::OrderedMap<UpliftingResources, std::int64_t> Resources;

    static UpliftingPackageModel of(const IAPPackage& package, bool hasBingo);
    static UpliftingPackageModel of(const Deals& gift, bool hasBingo);

    bool isFree() const { return ID.empty(); }
    std::int64_t amount(UpliftingResources kind) const {
        const std::int64_t* found = Resources.find(kind);
        return found ? *found : 0;
    }

private:
    void add(UpliftingResources kind, std::int64_t amount) {
        if (amount > 0) Resources[kind] = amount;
    }
};

}  // namespace pyxa
