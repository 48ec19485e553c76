/*
 * Boils a store package or a free deal down to the amounts its card shows. Both ways end in add,
 * which drops anything not above zero, so a kind missing from the map means the deal has none of
 * it.
 */
#include "game/deals/UpliftingPackageModel.h"

namespace pyxa {

using enum UpliftingResources;

UpliftingPackageModel UpliftingPackageModel::of(const IAPPackage& package, bool hasBingo) {
    const auto award = package.getTotalAward();
    UpliftingPackageModel model{.ID = package.KeyName, .Price = package.Cost};
    model.add(Credits, amountOf(award, ResourcesKeys::CREDITS));
    model.add(VIPPoints, amountOf(award, ResourcesKeys::VIP_POINTS));
    model.add(Wheel, package.MultiplierWheel ? 1 : 0);
    if (hasBingo) model.add(Balls, amountOf(award, ResourcesKeys::BINGO_BALLS));
    return model;
}

// Of several bags the best one is shown.
UpliftingPackageModel UpliftingPackageModel::of(const Deals& deal, bool hasBingo) {
    static constexpr std::pair<const char*, UpliftingResources> GIFTS[] = {{ResourcesKeys::GRAND_GIFT, GrandGift},
                                                                           {ResourcesKeys::HUGE_GIFT, HugeGift},
                                                                           {ResourcesKeys::MAJOR_GIFT, MajorGift},
                                                                           {ResourcesKeys::MINOR_GIFT, MinorGift}};
    // The exchange for players without bingo happens in here, so the balls below need no test of
    // hasBingo.
    const std::vector<Resource> gift = deal.giftFor(hasBingo);
    // ID stays empty, which is what makes isFree true.
    UpliftingPackageModel model;
    model.add(Credits, sum(gift, ResourcesKeys::CREDITS));
    model.add(Balls, sum(gift, ResourcesKeys::BINGO_BALLS));
    // The order of GIFTS is the ranking, and the first kind found ends the search. A minor and a
    // grand gift together show one GrandGift, and several of a kind still show 1.
    for (const auto& [key, kind] : GIFTS) {
        if (sum(gift, key) == 0) continue;
        model.add(kind, 1);
        break;
    }
    return model;
}

}  // namespace pyxa
