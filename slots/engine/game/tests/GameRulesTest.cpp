/*
 * Checks which bets a player's level leaves open, one table row at a time.
 */
#include <gmock/gmock.h>

#include "slots/engine/game/BaseSlotGame.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

TEST(GameRulesTest, APlayersLevelLimitsTheBets) {
    using Bets = std::vector<std::int64_t>;
    const Bets all{10, 20, 50, 100, 200}, low{10, 20, 50};
    // Each pair is a level and the highest bet from there on: in rising, level 5 allows up to 50,
    // level 10 up to 200.
    const std::vector<BetSettings> rising{{1, 50}, {10, 200}}, falling{{10, 200}, {1, 50}}, twice{{1, 200}, {1, 50}},
        tooLow{{1, 5}};
    // Below all limits the lowest one holds, but an unknown level, or limits that leave no bet,
    // give all bets.
    const std::tuple<std::string, std::vector<BetSettings>, int, Bets> cases[] = {
        {"reached", rising, 5, low},           {"higher", rising, 10, all},
        {"below all limits", rising, 0, low},  {"unknown level", rising, -1, all},
        {"in another order", falling, 5, low}, {"the later one of two", twice, 5, low},
        {"none left", tooLow, 5, all},         {"no limits", {}, 5, all},
    };
    for (const auto& [what, limits, level, allowed] : cases) {
        EXPECT_EQ(BaseSlotGame::applyBetPerLevelLimits(all, limits, level), allowed) << what;
    }
}

}  // namespace
}  // namespace pyxa
