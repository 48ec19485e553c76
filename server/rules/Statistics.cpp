#include <algorithm>

#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace Kelvra::Pyxa;

constexpr const char* GAMES = "wager_count";
constexpr std::size_t MOST_STATS = 10'000;  // what machines keep for each bet is most of it
constexpr std::size_t LONGEST_KEY = 100;

std::vector<std::string> split(std::string_view keys) {
    std::vector<std::string> parts;
    while (!keys.empty()) {
        parts.emplace_back(keys.substr(0, keys.find(',')));
        keys.remove_prefix(std::min(keys.size(), parts.back().size() + 1));
    }
    return parts;
}

// Those asked for, or all there are.
template <class Item>
std::vector<Item> chosen(const engine::OrderedMap<std::string, std::int64_t>& amounts, std::string_view keys) {
    std::vector<Item> items;
    for (const std::string& key : split(keys)) items.push_back({key, amounts.contains(key) ? amounts.at(key) : 0});
    if (!items.empty()) return items;
    for (const auto& [key, amount] : amounts) items.push_back({key, amount});
    return items;
}

ResourcesResponse getResources(Call& call) {
    return accept(ResourcesResponseData{chosen<Resource>(call.player.resources, call.variable("keys"))});
}

void beginDay(HabitState& habits, std::int64_t now) {
    const std::int64_t today = now / DAY;
    if (habits.day == today) return;
    const double weight = habits.dailySpins > 0 ? 0.25 : 1;  // of the last day on which the player came
    habits.dailyBets += (static_cast<double>(habits.bets) - habits.dailyBets) * weight;
    habits.dailySpins += (static_cast<double>(habits.spins) - habits.dailySpins) * weight;
    habits = {.day = today, .dailyBets = habits.dailyBets, .dailySpins = habits.dailySpins};
}

// The game may ask for what a film or a rating brings, and for nothing else.
ResourceSetValueResponse postResource(Call& call, const ResourceSetValueRequestData& request) {
    const std::string& key = call.variable("PARAMS");
    beginDay(call.player.habits, call.now);
    for (const GrantContent& grant : call.content.players.Grants) {
        if (grant.Key != key || std::ranges::count(grant.Values, request.Value) == 0) continue;
        if (request.Action != "incr" || call.player.habits.grants >= grant.PerDay) break;
        call.player.habits.grants++;
        return accept(std::vector<Resource>{{key, call.player.give(key, request.Value)}});
    }
    return Refusal{0, "There is no such gift"};
}

StatsResponse getStats(Call& call) {
    return accept(StatsResponseData{chosen<Stat>(call.player.stats, call.variable("stat_keys"))});
}

StatsSetValueResponse postStat(Call& call, const StatsValueChangeRequestData& request) {
    const std::string& key = call.variable("stat_key");
    auto& stats = call.player.stats;
    if (key == GAMES) return Refusal{0, "The server counts the games itself"};
    if (key.empty() || key.size() > LONGEST_KEY || (!stats.contains(key) && stats.size() >= MOST_STATS)) {
        return Refusal{0, "There can't be such a statistic"};
    }
    std::int64_t value = request.Value;
    if (request.Action == "incr") {
        if (__builtin_add_overflow(value, stats[key], &value)) return Refusal{0, "The statistic can't count so far"};
    } else if (request.Action != "set") {
        return Refusal{0, "A statistic is set or incremented"};
    }
    stats[key] = value;
    return accept(Stat{key, value});
}

OsprelAverageResponse getOsprelAverage(Call& call) {
    const HabitState& habits = call.player.habits;
    return accept(
        OsprelAverageResponseData{.AverageDailyBet = habits.dailySpins > 0 ? habits.dailyBets / habits.dailySpins : 0,
                                  .AverageDailySpins = habits.dailySpins,
                                  .DailyBetAmount = habits.dailyBets});
}

}  // namespace

void countForStatistics(Call& call, const WagerRequestData& wager) {
    beginDay(call.player.habits, call.now);
    call.player.habits.bets += wager.Bet;
    call.player.habits.spins++;
    call.player.stats[GAMES]++;
}

Rules statisticsRules() {
    return {{"getResources", getResources},
            {"postResource", postResource},
            {"getStats", getStats},
            {"postStat", postStat},
            {"getOsprelAverage", getOsprelAverage}};
}

}  // namespace server
