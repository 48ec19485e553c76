/*
 * Starts every title from the default stops of its reels, which must lie on their strips, and
 * plays until no spin follows.
 */
#include <gtest/gtest.h>

#include "slots/machines/Titles.h"

namespace Kelvra::Pyxa::Slots {
namespace {

TEST(Titles, PlayAGameFromTheirDefaultStops) {
    for (const Title& title : titles()) {
        const auto machine = title.createEvaluation();
        std::vector<int> stops;
        for (const SlotReel& reel : machine->mathConfig().context().Reels->Reels) {
            EXPECT_LT(reel.DefaultReelStop, std::ssize(reel.Strip())) << title.Name << " " << reel.Id;
            stops.push_back(reel.DefaultReelStop);
        }
        machine->setGaffingStops({stops});
        // The limit turns a game that never ends into a failure instead of a hanging test.
        for (int spins = 1; machine->doEvaluation(1)->HasNext; spins++) ASSERT_LT(spins, 10'000) << title.Name;
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
