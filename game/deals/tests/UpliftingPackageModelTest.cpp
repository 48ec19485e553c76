/*
 * Checks the amounts a card shows for packages and for gifts, each once for a player with bingo
 * and once for one without. The inputs use the raw resource keys, so the tests also cover how
 * those keys map to the kinds shown.
 */
#include "game/deals/UpliftingPackageModel.h"

#include <gtest/gtest.h>

namespace pyxa {
namespace {

using enum UpliftingResources;
using Shown = engine::OrderedMap<UpliftingResources, std::int64_t>;

TEST(UpliftingPackageModel, ShowsWhatAPackageHolds) {
    // The sale multiplier of 2 turns 5,000,000 credits into 10,000,000, while the 10 points and 50
    // balls stay as they are.
    const IAPPackage package{.KeyName = "deal",
                             .Cost = 99,
                             .Resources = {{"bingo_ball", 50}, {"credits", 5'000'000}, {"vip_points", 10}},
                             .MultiplierWheel = MultiplierWheel(),
                             .SaleMultiplier = 2};
    EXPECT_EQ(UpliftingPackageModel::of(package, true).Resources,
              Shown({{Credits, 10'000'000}, {VIPPoints, 10}, {Wheel, 1}, {Balls, 50}}));
    EXPECT_EQ(UpliftingPackageModel::of(package, false).Resources,
              Shown({{Credits, 10'000'000}, {VIPPoints, 10}, {Wheel, 1}}));
}

// Repeated credits are added up. Without bingo, 30 balls alone turn into 240,000 credits, which is
// 8,000 a ball, but beside a minor gift they just drop out.
TEST(UpliftingPackageModel, ShowsTheBestOfAGift) {
    const struct {
        std::vector<Resource> gift;
        Shown withBingo, without;
    } cases[] = {
        {{{"credits", 100}, {"credits", 50}}, {{Credits, 150}}, {{Credits, 150}}},
        {{{"bingo_ball", 30}}, {{Balls, 30}}, {{Credits, 240'000}}},
        {{{"bingo_ball", 30}, {"minor_gift", 1}}, {{Balls, 30}, {MinorGift, 1}}, {{MinorGift, 1}}},
        {{{"minor_gift", 1}, {"grand_gift", 1}}, {{GrandGift, 1}}, {{GrandGift, 1}}},
    };
    for (const auto& [gift, withBingo, without] : cases) {
        EXPECT_EQ(UpliftingPackageModel::of(Deals{.FreeResources = gift}, true).Resources, withBingo);
        EXPECT_EQ(UpliftingPackageModel::of(Deals{.FreeResources = gift}, false).Resources, without);
    }
}

}  // namespace
}  // namespace pyxa
