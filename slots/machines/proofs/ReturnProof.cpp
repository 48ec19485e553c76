#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <iomanip>
#include <map>
#include <sstream>

#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/rules/Simulation.h"
#include "slots/machines/Titles.h"

namespace Kelvra::Pyxa::Slots {
namespace {

constexpr std::int64_t GAMES = 20'000'000;  // that are simulated of each machine
constexpr int MOST_VARIANTS = 3;            // of a machine's mathematics

struct Measured {
    double ToPlayer;
    double Uncertainty;
};

Measured measure(Rules& machine, int variant) {
    machine.IsSimulation = true;
    if (const auto exactly = returnOfAllStops(machine)) return {*exactly, 0.00005};
    // Always on eight threads, so that the games are the same everywhere.
    SimulationOrder order{.Machine = machine.Entry(), .Games = GAMES, .Threads = 8, .Seed = 1};
    order.Bet = machine.fromBet();
    order.Variant = variant;
    const SimulationStatistic games = simulate(order);
    return {games.Return(), 4 * games.StandardError()};
}

// Each fault is one line, with what makes it right if it is meant. scripts/approve writes that into the machines'
// files.
void expectApproved(Rules& machine, int variant) {
    const Approval& approved = machine.approved();
    const Measured measured = measure(machine, variant);
    const bool isReturned = std::abs(measured.ToPlayer - approved.ToPlayer) <= measured.Uncertainty;
    const bool isSame = machine.Tables.checksum() == approved.Checksum;
    if (isReturned && isSame) return;
    std::ostringstream text;
    text << std::fixed << std::setprecision(4) << machine.Entry().Name
         << (isSame ? " plays by other rules" : " has other mathematics") << " than approved. It returns "
         << measured.ToPlayer << " ± " << measured.Uncertainty << ", and should " << approved.ToPlayer
         << ". If that is meant, run scripts/approve, or write into "
         << std::filesystem::path(approved.Where.file_name()).filename().string() << ":" << approved.Where.line()
         << ": returns(" << (isReturned ? approved.ToPlayer : measured.ToPlayer) << ", 0x" << std::hex
         << std::setfill('0') << std::setw(16) << machine.Tables.checksum() << ");";
    ADD_FAILURE() << text.str();
}

// What its jackpots take of each bet they give back, too, beside the first amounts that are measured.
double growth(const Rules& machine) {
    double shares = 0;
    for (const auto& part : machine.parts()) {
        const auto* jackpots = dynamic_cast<const JackpotsRule*>(part.get());
        if (!jackpots) continue;
        for (const JackpotsRule::Tier& tier : jackpots->tiers()) shares += tier.Share;
    }
    return shares;
}

// Machines that have always been a little kinder, or less kind, than 0.92 to 0.94. Theirs stays as it is.
const std::map<std::string_view, double> PECULIAR = {
    {"Machine003", 0.9459}, {"Machine043", 0.9415}, {"Machine064", 0.9468}, {"Machine078", 0.9437},
    {"Machine097", 0.9414}, {"Machine103", 0.9185}, {"Machine116", 0.9083}, {"Machine119", 0.9410},
    {"Machine121", 0.9587}, {"Machine125", 0.9496}, {"Machine131", 0.9531}, {"Machine132", 0.9495},
    {"Machine133", 0.9520}, {"Machine134", 0.9410}, {"Machine141", 0.9143}, {"Machine142", 0.9444},
    {"Machine196", 0.9423}};

struct Return : testing::TestWithParam<const MachineEntry*> {};

TEST_P(Return, IsApproved) {
    const MachineEntry& title = *GetParam();
    const auto peculiar = PECULIAR.find(title.Name);
    std::vector<std::int64_t> bets = Rules(title).levels();
    bets.push_back(0);
    for (std::int64_t bet : bets) {
        Rules usual(title, bet);
        expectApproved(usual, 0);
        const double toPlayer = usual.approved().ToPlayer + growth(usual);
        if (peculiar == PECULIAR.end())
            EXPECT_NEAR(toPlayer, 0.93, 0.0101) << "too good or too bad";
        else
            EXPECT_NEAR(toPlayer, peculiar->second, 0.001);
        for (int variant = 1; variant <= MOST_VARIANTS; variant++) {
            Rules other(title, bet, variant);
            if (other.Tables.checksum() != usual.Tables.checksum()) expectApproved(other, variant);
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Of, Return, testing::ValuesIn(titles().begin(), titles().end()),
                         [](const auto& machine) { return std::string(machine.param->Name); });

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
