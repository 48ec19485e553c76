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

// Symbols dance for whoever comes to one of these; the others begin without a word.
TEST(Machines, GreetTheirPlayers) {
    constexpr std::string_view greeting =
        "003 005 029 042 043 044 061 062 064 065 076 078 097 099 103 104 105 106 112 113 116 119 120 121 122 123 125 "
        "126 "
        "127 129 130 131 132 133 134 139 141 142 163 175 196";
    for (const MachineEntry* machine : titles()) {
        const Rules rules(*machine);
        const bool greets =
            std::ranges::any_of(rules.parts(), [](const auto& part) { return part->Name == "Greeting"; });
        const std::string_view number = machine->Name.substr(machine->Name.size() - 3);
        EXPECT_EQ(greets, greeting.find(number) != std::string_view::npos) << machine->Name;
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
