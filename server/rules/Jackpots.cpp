#include <algorithm>
#include <cmath>

#include "server/MachineJackpots.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;

constexpr std::int64_t LARGEST_CLAIM = 1'000'000'000'000'000;
constexpr const char* GUESTS = "guests";          // the row that keeps when they last played
constexpr std::int64_t LONGEST_LOOK = MINUTE;     // between two questions of somebody who looks on
constexpr double GUESTS_PACE = 1.0 / (30 * DAY);  // of what is left to a jackpot's limit, in a millisecond

// Adds to what a jackpot holds above its seed, and returns it. A machine's jackpot is one for each bet; the
// shares of small bets are parts of a credit, so thousandths are kept.
std::int64_t grow(const Call& call, std::string_view key, std::int64_t bet, double by) {
    auto grown = call.database.run(
        "INSERT INTO jackpots (key, bet, grown) VALUES (?, ?, ?)"
        " ON CONFLICT DO UPDATE SET grown = grown + excluded.grown RETURNING grown",
        {key, bet, std::llround(by * 1000)});
    return std::stoll(grown[0][0]) / 1000;
}

std::int64_t grown(const Call& call, std::string_view key, std::int64_t bet) {
    auto found = call.database.run("SELECT grown FROM jackpots WHERE key = ? AND bet = ?", {key, bet});
    return found.empty() ? 0 : std::stoll(found[0][0]) / 1000;
}

void reset(const Call& call, std::string_view key, std::int64_t bet) {
    call.database.run("DELETE FROM jackpots WHERE key = ? AND bet = ?", {key, bet});
}

void take(const Call& call, std::string_view key, std::int64_t bet, std::int64_t amount) {
    call.database.run("UPDATE jackpots SET grown = max(0, grown - ?) WHERE key = ? AND bet = ?",
                      {std::clamp(amount, std::int64_t{0}, LARGEST_CLAIM) * 1000, key, bet});
}

std::int64_t seedOf(const MachineJackpot& jackpot, std::int64_t bet) {
    return static_cast<std::int64_t>(jackpot.Factor * static_cast<double>(bet));
}

// The wheel's jackpot is a prize of the player's world. The others are the same for all.
std::int64_t seedOf(const Call& call, const SharedJackpotContent& jackpot) {
    return jackpot.Key == WHEEL_JACKPOT ? inWorld(call, jackpot.Seed) : jackpot.Seed;
}

bool playsFor(const Call& call, const WagerRequestData& wager, const SharedJackpotContent& jackpot) {
    return jackpot.Key == WHEEL_JACKPOT ||
           (benefitsOf(call).SiteWideProgressives && std::ranges::count(wager.ProgressiveKeys, jackpot.Key) > 0 &&
            wager.Bet >= jackpot.MinBet && (jackpot.MaxBet < 1 || wager.Bet <= jackpot.MaxBet));
}

// The jackpot falls at any amount up to its limit with the same chance.
void feedShared(Call& call, const SharedJackpotContent& jackpot, std::int64_t bet) {
    const double share = jackpot.Share * static_cast<double>(bet);
    std::int64_t value = jackpot.Seed + grow(call, jackpot.Key, 0, share);
    if (jackpot.MustHitBy < 1) return;
    value = std::min(value, jackpot.MustHitBy);
    const double left = static_cast<double>(jackpot.MustHitBy - value);
    if (left > 0 && call.random.real() * (left + share) >= share) return;
    reset(call, jackpot.Key, 0);
    advanceGoal(call.player, "progressive_jackpots", 1);
    sendMessage(call, {.Type = "progressive_bonus",
                       .Data = {.credits = value, .key = jackpot.Key},
                       .Resources = {{ResourcesKeys::CREDITS, value}}});
}

// While somebody looks on other guests play, too. The nearer a jackpot is to its limit, the less they add, so that
// looking on is no way to win it.
void letGuestsPlay(const Call& call) {
    const auto last = call.database.run("SELECT grown FROM jackpots WHERE key = ? AND bet = 0", {GUESTS});
    call.database.run("INSERT OR REPLACE INTO jackpots (key, bet, grown) VALUES (?, 0, ?)", {GUESTS, call.now});
    const std::int64_t passed =
        last.empty() ? 0 : std::clamp<std::int64_t>(call.now - std::stoll(last[0][0]), 0, LONGEST_LOOK);
    for (const SharedJackpotContent& jackpot : call.content.jackpots.Shared) {
        const std::int64_t left = jackpot.MustHitBy - jackpot.Seed - grown(call, jackpot.Key, 0);
        if (left > 0) grow(call, jackpot.Key, 0, GUESTS_PACE * static_cast<double>(passed * left));
    }
}

ProgressiveResponse getProgressives(Call& call) {
    letGuestsPlay(call);
    const std::string keys = "," + call.variable("keys") + ",";
    ProgressivesResponseData data;
    for (const SharedJackpotContent& jackpot : call.content.jackpots.Shared) {
        if (keys != ",," && keys.find("," + jackpot.Key + ",") == std::string::npos) continue;
        data.Items.push_back({.KeyName = jackpot.Key,
                              .Value = seedOf(call, jackpot) + grown(call, jackpot.Key, 0),
                              .MustHitBy = jackpot.MustHitBy,
                              .MinBet = jackpot.MinBet,
                              .MaxBet = jackpot.MaxBet});
    }
    return accept(std::move(data));
}

ScalingProgressiveResponse getScalingProgressive(Call& call) {
    const std::string& key = call.variable("progKey");
    const MachineJackpot* jackpot = MachineJackpot::find(key);
    if (!jackpot) return Accepted{};
    std::set<std::int64_t> bets(call.content.map.BetLevels.begin(), call.content.map.BetLevels.end());
    for (const SlotBets& own : call.content.game.SlotsBets.SlotBets)
        bets.insert(own.BetLevels.begin(), own.BetLevels.end());
    ScalingProgressiveData data;
    data.Buckets.emplace();
    for (std::int64_t bet : bets) data.Buckets->push_back({bet, seedOf(*jackpot, bet) + grown(call, key, bet)});
    return accept(std::move(data));
}

}  // namespace

// What a jackpot has gathered by its former name goes on under the new one.
void renameJackpots(Database& players) {
    for (const MachineJackpot& jackpot : MACHINE_JACKPOTS) {
        if (jackpot.Formerly.empty()) continue;
        players.run(
            "INSERT INTO jackpots SELECT ?, bet, grown FROM jackpots WHERE key = ?"
            " ON CONFLICT DO UPDATE SET grown = grown + excluded.grown",
            {jackpot.Key, jackpot.Formerly});
        players.run("DELETE FROM jackpots WHERE key = ?", {jackpot.Formerly});
    }
}

// A game feeds the jackpots of its machine, and wins no more of them than it was paid. What others have added since the
// game saw a jackpot stays in it.
void feedJackpots(Call& call, const WagerRequestData& wager) {
    for (const SharedJackpotContent& jackpot : call.content.jackpots.Shared) {
        if (playsFor(call, wager, jackpot)) feedShared(call, jackpot, wager.Bet);
    }
    std::int64_t prize = wager.Prize;
    for (const MachineJackpot& jackpot : MACHINE_JACKPOTS) {
        if (jackpot.Machine != wager.GameKey) continue;
        const std::string_view key = jackpot.Key;
        const auto& played = wager.ScalingProgressives;
        // A game may have waited on the device since the jackpot had its other name.
        const auto mine = std::ranges::find_if(played, [&](const auto& each) {
            return each.ID == key || (!each.ID.empty() && each.ID == jackpot.Formerly);
        });
        if (mine == played.end()) continue;
        grow(call, key, wager.Bet, jackpot.Share * static_cast<double>(wager.Bet));
        const std::int64_t seed = seedOf(jackpot, wager.Bet);
        if (!mine->Reset || std::max(mine->Claimed, seed) > prize) continue;
        prize -= std::max(mine->Claimed, seed);
        mine->Claimed > 0 ? take(call, key, wager.Bet, mine->Claimed - seed) : reset(call, key, wager.Bet);
    }
}

std::int64_t payWheelJackpot(Call& call) {
    const auto& jackpots = call.content.jackpots.Shared;
    auto jackpot = std::ranges::find(jackpots, WHEEL_JACKPOT, &SharedJackpotContent::Key);
    if (jackpot == jackpots.end()) return 0;
    const std::int64_t value = seedOf(call, *jackpot) + grown(call, WHEEL_JACKPOT, 0);
    reset(call, WHEEL_JACKPOT, 0);
    return value;
}

Rules jackpotRules() {
    return {{calls::getProgressives, getProgressives}, {calls::getScalingProgressive, getScalingProgressive}};
}

}  // namespace server
