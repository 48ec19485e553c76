#include <gtest/gtest.h>

#include "slots/engine/evaluation/Simulation.h"
#include "slots/machines/Titles.h"

namespace Kelvra::Pyxa::Slots {
namespace {

enum Method { AllStops, Simulated };

struct Approved {
    std::string_view title;
    double toPlayer;
    Method method;
    std::uint64_t checksum;
};

constexpr Approved approved[] = {
#define TITLE(Name, Return, Method, Checksum) {#Name, Return, Method, Checksum##U},
#include "slots/machines/TitleList.h"
#undef TITLE
};

// The exact return of a machine whose games are single spins: every combination of stops, each as often as it comes.
double returnOfAllStops(EvaluationController& machine) {
    const std::vector<SlotReel>& reels = machine.mathConfig().context().Reels->Reels;
    std::vector<int> stops(reels.size());
    double toPlayer = 0;
    for (std::size_t reel = 0; reel < reels.size();) {
        double probability = 1;
        for (const SlotReel& each : reels) {
            probability *= each.Weights[static_cast<std::size_t>(stops[static_cast<std::size_t>(each.Index)])];
            probability /= static_cast<double>(each.Weights.sum());
        }
        machine.startEvaluation();
        machine.setGaffingStops({stops});
        const auto data = machine.doEvaluation(1);
        EXPECT_FALSE(data->HasNext);
        toPlayer += probability * data->TotalFactor;
        // The next combination, counted up like a number whose first digit changes fastest.
        for (reel = 0; reel < reels.size() && ++stops[reel] == static_cast<int>(reels[reel].Strip().size()); reel++) {
            stops[reel] = 0;
        }
    }
    return toPlayer;
}

TEST(Return, IsApprovedForEachMachine) {
    for (const Approved& expected : approved) {
        SCOPED_TRACE(expected.title);
        EXPECT_GE(expected.toPlayer, 0.92);
        EXPECT_LE(expected.toPlayer, 0.94);
        const Title& title = *findTitle(expected.title);
        const auto machine = title.createEvaluation();
        EXPECT_EQ(machine->mathConfig().checksum(), expected.checksum);
        if (expected.method == AllStops) {
            EXPECT_NEAR(returnOfAllStops(*machine), expected.toPlayer, 0.00005);
        } else {
            // Always on eight threads, so that the games are the same everywhere.
            const SimulationStatistic games = simulate({title.createEvaluation, 5'000'000, 8, 1, {}});
            EXPECT_NEAR(games.Return(), expected.toPlayer, 4 * games.StandardError());
        }
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
