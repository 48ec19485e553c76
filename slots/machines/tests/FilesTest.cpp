#include <gtest/gtest.h>

#include "server/Content.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/machines/Titles.h"

namespace Kelvra::Pyxa::Slots {
namespace {

// A machine's file is read when somebody plays it, so a fault at one bet level alone would be found by a player.
TEST(Machines, AreWithoutFaultsAtEveryBetAndForEveryPlayer) {
    for (const MachineEntry* machine : titles()) {
        std::vector<std::int64_t> bets = Rules(*machine).levels();
        bets.push_back(0);
        for (std::int64_t bet : bets) {
            for (int variant = 0; variant <= 3; variant++) {
                SCOPED_TRACE(std::string(machine->Name) + " " + std::to_string(bet) + " " + std::to_string(variant));
                EXPECT_NO_THROW(Rules(*machine, bet, variant).play(100));
            }
        }
    }
}

// Jackpots grow at the server, by its own table.
TEST(Machines, HaveTheJackpotsThatTheServerKeeps) {
    const server::JackpotContent known = server::Content::read().jackpots;
    for (const MachineEntry* machine : titles()) {
        const Rules rules(*machine);
        for (const auto& part : rules.parts()) {
            const auto* jackpots = dynamic_cast<const JackpotsRule*>(part.get());
            if (!jackpots) continue;
            const auto* own = known.Machines.find(std::string(machine->Name));
            for (const JackpotsRule::Tier& tier : jackpots->tiers()) {
                if (tier.Share == 0) continue;
                const server::MachineJackpotContent* kept = own ? own->find(tier.Key) : nullptr;
                ASSERT_TRUE(kept) << tier.Key;
                EXPECT_EQ(kept->Factor, tier.Factor) << tier.Key;
                EXPECT_EQ(kept->Share, tier.Share) << tier.Key;
            }
        }
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
