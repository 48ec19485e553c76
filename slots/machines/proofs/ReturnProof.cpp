/*
 * Guards the return of each machine against unnoticed change. For every bet level and a bet of 0
 * it plays the usual mathematics, and those variants whose tables differ, and compares a checksum
 * of the play with the approved one. Only a mismatch leads to a measurement, whose result shapes
 * the message: out of bounds, or the line that would approve it.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <iomanip>
#include <map>
#include <sstream>

#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/rules/Returns.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

constexpr int THREADS = 8;
constexpr int MOST_VARIANTS = 3;  // of a machine's mathematics
constexpr double LEAST = 0.92, MOST = 0.94;

// Machines whose tables are given, and return a little more or less. Theirs stays as it is.
const std::map<std::string_view, double> PECULIAR = {
    {"Machine003", 0.9459}, {"Machine043", 0.9415}, {"Machine064", 0.9468}, {"Machine078", 0.9437},
    {"Machine097", 0.9414}, {"Machine103", 0.9185}, {"Machine116", 0.9083}, {"Machine119", 0.9410},
    {"Machine121", 0.9587}, {"Machine125", 0.9496}, {"Machine131", 0.9477}, {"Machine132", 0.9495},
    {"Machine133", 0.9520}, {"Machine134", 0.9410}, {"Machine141", 0.9143}, {"Machine142", 0.9444},
    {"Machine196", 0.9423}};

bool isFair(const Rules& machine, const Return& measured) {
    // What the jackpots grow by goes back to players as well, so it counts towards the return.
    const double toPlayer = measured.ToPlayer + growthOfJackpots(machine);
    const auto peculiar = PECULIAR.find(machine.entry().Name);
    // Held to its own figure instead of the common range. With a precision of 0.0005, Machine003
    // passes from 0.9444 to 0.9474.
    if (peculiar != PECULIAR.end()) return std::abs(toPlayer - peculiar->second) <= measured.Precision + 0.001;
    // The uncertainty counts in the machine's favour: 0.9185 measured to 0.002 reaches 0.9205 and
    // passes.
    return toPlayer + measured.Precision >= LEAST && toPlayer - measured.Precision <= MOST;
}

// Each fault is one line, with what makes it right if it is meant. scripts/approve writes that into the machines'
// files, but for returns that are not fair to anybody.
void expectApproved(const Rules& machine, std::int64_t bet, int variant) {
    const Approval& approved = machine.approved();
    const Mathematics mathematics{machine.entry(), bet, variant};
    const std::uint64_t checksum = checksumOfPlay(mathematics, THREADS);
    if (checksum == approved.Checksum) return;  // who plays as before returns as much as before
    const Return measured = measureReturn(mathematics, THREADS);
    std::ostringstream text;
    text << std::fixed << std::setprecision(4) << machine.entry().Name << " returns " << measured.ToPlayer << " ± "
         << measured.Precision;
    // Only the usual mathematics must lie within the range; a variant gets the text for approval
    // whatever it returns.
    if (variant == 0 && !isFair(machine, measured)) {
        text << " from a bet of " << bet << " on, and " << growthOfJackpots(machine)
             << " by its jackpots' growth: not within " << std::setprecision(2) << LEAST << " to " << MOST
             << ". scripts/tune finds the weights that are marked as in "
             << "BLANK:90?; without them change its pays. Where its tables are given, name it in ReturnProof.cpp.";
    } else {
        text << ", by other mathematics than those that returned " << approved.ToPlayer
             << ". If that is meant, run scripts/approve, or write into "
             << std::filesystem::path(approved.Where.file_name()).filename().string() << ":" << approved.Where.line()
             << ": returns(" << measured.ToPlayer << ", 0x" << std::hex << std::setfill('0') << std::setw(16)
             << checksum << ");";
    }
    // Reached on every mismatch, even with a fair return, so changed play fails until its new
    // checksum is approved.
    ADD_FAILURE() << text.str();
}

struct Returns : testing::TestWithParam<const MachineEntry*> {};

TEST_P(Returns, AreApproved) {
    const MachineEntry& title = *GetParam();
    std::vector<std::int64_t> bets = Rules(title).levels();
    bets.push_back(0);
    for (std::int64_t bet : bets) {
        const Rules usual(title, bet);
        expectApproved(usual, bet, 0);
        for (int variant = 1; variant <= MOST_VARIANTS; variant++) {
            const Rules other(title, bet, variant);
            // Equal tables mean the same mathematics, which has just been checked.
            if (other.Tables.checksum() != usual.Tables.checksum()) expectApproved(other, bet, variant);
        }
    }
}

// Makes one test per machine, named after it, so that a single machine can be picked by a filter.
INSTANTIATE_TEST_SUITE_P(Of, Returns, testing::ValuesIn(titles().begin(), titles().end()),
                         [](const auto& machine) { return std::string(machine.param->Name); });

}  // namespace
}  // namespace pyxa
