#include <gtest/gtest.h>

#include "slots/engine/rules/Rules.h"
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

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
