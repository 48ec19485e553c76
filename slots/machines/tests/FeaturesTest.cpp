#include <gmock/gmock.h>

#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/machines/Titles.h"

// Features that only one machine has.
namespace Kelvra::Pyxa::Slots {
namespace {

template <class Of>
double sumInSight(const Spin& spin, const Of& of) {
    double sum = 0;
    for (const SpunReel& reel : spin.Reels) {
        for (Symbol symbol : reel.Symbols()) sum += of(*symbol);
    }
    return sum;
}

// Four keys open the first door, every five points of coins the next one, and the last door stays the last.
TEST(Machine120, PaysTheJackpotToWhichKeysAndCoinsHaveOpenedTheWay) {
    Rules machine(*findTitle("Machine120"));
    const auto& jackpots = machine.part<JackpotsRule>("Jackpots").tiers();
    std::size_t longest = 0, highest = 0;
    for (int game = 0; game < 300; game++) {
        machine.force(game % 2 == 0 ? "KEYSx4" : "KEYSx9");
        const Rules::Game spins = machine.play(100);
        double points = 0;
        for (const auto& spin : spins.subspan(1))
            points +=
                sumInSight(*spin, [](const SlotSymbol& s) { return s.Name.starts_with("COIN") ? s.Factor() : 0; });
        const std::size_t door =
            std::min<std::size_t>((game % 2 == 0 ? 0 : 5) + static_cast<std::size_t>(points / 5), 11);
        for (const auto& spin : spins)
            EXPECT_EQ(spin->FeaturesCombos().size(), spin == spins.back() ? 1U : 0U) << "once, with the last free spin";
        EXPECT_EQ(spins.back()->FeaturesCombos().front().RuleName, jackpots[door].Name) << points;
        longest = std::max(longest, spins.size());
        highest = std::max(highest, door);
    }
    EXPECT_GT(longest, 9U) << "coins have added some";
    EXPECT_EQ(highest, 11U);
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
