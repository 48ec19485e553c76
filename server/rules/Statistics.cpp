/*
 * Answers what a player owns and has counted, pays for films and ratings, and averages daily bets
 * and spins. A wager comes in through countForStatistics, which adds it to the counts of the
 * running day; once a later day begins, beginDay folds those counts into the averages that
 * getOsprelAverage reports. Named statistics lie in a table of the database, but the number of
 * games is kept with the player and can't be set by a call.
 */
#include <algorithm>

#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;

constexpr const char* GAMES = "wager_count";
constexpr std::int64_t MOST_STATS = 10'000;  // what machines keep for each bet is most of it
constexpr std::size_t MOST_ASKED = 1000;     // by one call
constexpr std::size_t LONGEST_KEY = 100;

// Cuts at commas: "a,,b" gives "a", "" and "b", while a comma at the very end adds no part. What
// follows the first MOST_ASKED parts is dropped silently.
std::vector<std::string> split(std::string_view keys) {
    std::vector<std::string> parts;
    while (!keys.empty() && parts.size() < MOST_ASKED) {
        parts.emplace_back(keys.substr(0, keys.find(',')));
        keys.remove_prefix(std::min(keys.size(), parts.back().size() + 1));
    }
    return parts;
}

// Those asked for, or all there are.
ResourcesResponse getResources(Call& call) {
    const std::string& keys = call.variable("keys");
    if (keys.empty()) return accept(ResourcesResponseData{call.player.totals()});
    ResourcesResponseData data;
    for (const std::string& key : split(keys)) data.Items.push_back({key, call.player.owned(key)});
    return accept(std::move(data));
}

// Must run before anything is counted for today, or it would land in the day before. Days without
// a visit don't lower the averages: the last counted day is folded in once, however long ago it
// was.
void beginDay(HabitState& habits, std::int64_t now) {
    const std::int64_t today = now / DAY;
    if (habits.day >= today) return;                         // the clock was set back
    // The first day with spins counts whole, later ones a quarter: an average of 100 spins and a
    // day of 200 give 100 + 100 * 0.25 = 125.
    const double weight = habits.dailySpins > 0 ? 0.25 : 1;  // of the last day on which the player came
    habits.dailyBets += (static_cast<double>(habits.bets) - habits.dailyBets) * weight;
    habits.dailySpins += (static_cast<double>(habits.spins) - habits.dailySpins) * weight;
    habits = {.day = today, .dailyBets = habits.dailyBets, .dailySpins = habits.dailySpins};
}

// With PerDay at 3, the counts 0, 1 and 2 are paid and 3 is refused. A refusal raises the count
// too.
bool payFilm(Call& call) {
    beginDay(call.player.habits, call.now);
    return call.player.habits.films++ < call.content.players.Films.PerDay;
}

// The exchange stores the newest version and hands back the one stored before; if they differ, the
// count starts anew. It goes by the content's version, not by one that the game reports.
bool payRating(Call& call) {
    OfferState& offers = call.player.offers;
    const std::string& newest = call.content.game.NewestVersion;
    if (std::exchange(offers.ratedVersion, newest) != newest) offers.ratings = 0;
    return offers.ratings++ < call.content.players.Ratings.PerVersion;
}

// The game may ask for what a film or a rating brings, and for nothing else. If a world has opened since the player was
// told, that is less than now.
ResourceSetValueResponse postResource(Call& call, const ResourceSetValueRequestData& request) {
    const std::string& key = call.variable("PARAMS");
    const PlayerContent& content = call.content.players;
    const std::int64_t most = inWorld(call, request.IsForRating ? content.Ratings.Coins : content.Films.Coins);
    const bool isGift =
        key == ResourcesKeys::CREDITS && request.Action == "incr" && request.Value > 0 && request.Value <= most;
    // Paying comes last, behind the &&, so that a request with a wrong key, action or value uses
    // up no film or rating.
    const bool isPaid = isGift && (request.IsForRating ? payRating(call) : payFilm(call));
    if (!isPaid) return Refusal{0, "There is no such gift"};
    return accept(std::vector<Resource>{{key, call.player.give(key, request.Value)}});
}

// An empty result means that the key isn't stored yet. postStat has to tell that from a stored 0,
// as a new key needs room.
std::optional<std::int64_t> findStat(const Call& call, std::string_view key) {
    if (key == GAMES) return call.player.games;
    const auto found =
        call.database.run("SELECT value FROM statistics WHERE player = ? AND key = ?", {call.player.number(), key});
    return found.empty() ? std::nullopt : std::optional(std::stoll(found[0][0]));
}

StatsResponse getStats(Call& call) {
    StatsResponseData data;
    const std::string& keys = call.variable("stat_keys");
    for (const std::string& key : split(keys)) data.Items.push_back({key, findStat(call, key).value_or(0)});
    if (!keys.empty()) return accept(std::move(data));
    data.Items.push_back({GAMES, call.player.games});
    for (auto& row : call.database.run("SELECT key, value FROM statistics WHERE player = ?", {call.player.number()})) {
        data.Items.push_back({std::move(row[0]), std::stoll(row[1])});
    }
    return accept(std::move(data));
}

bool hasRoomForStat(const Call& call) {
    const auto count = call.database.run("SELECT count(*) FROM statistics WHERE player = ?", {call.player.number()});
    return std::stoll(count[0][0]) < MOST_STATS;
}

// Keys that begin with "slotEnterCount." also steer the offers: unknownMachine reads them from the
// same table to find machines not entered yet.
StatsSetValueResponse postStat(Call& call, const StatsValueChangeRequestData& request) {
    const std::string& key = call.variable("stat_key");
    if (key == GAMES) return Refusal{0, "The server counts the games itself"};
    const auto known = findStat(call, key);
    if (key.empty() || key.size() > LONGEST_KEY || (!known && !hasRoomForStat(call))) {
        return Refusal{0, "There can't be such a statistic"};
    }
    std::int64_t value = request.Value;
    if (request.Action == "incr") {
        // After an overflow the wrapped sum is in value already, so the call has to end before the
        // row is written.
        if (__builtin_add_overflow(value, known.value_or(0), &value))
            return Refusal{0, "The statistic can't count so far"};
    } else if (request.Action != "set") {
        return Refusal{0, "A statistic is set or incremented"};
    }
    call.database.run("INSERT OR REPLACE INTO statistics (player, key, value) VALUES (?, ?, ?)",
                      {call.player.number(), key, value});
    return accept(Stat{key, value});
}

// The running day isn't part of the averages yet. The average bet is one per spin: 5,000 a day
// over 50 spins makes 100, and without spins it is 0, which avoids dividing by zero.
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
    call.player.games++;
}

Rules statisticsRules() {
    return {{calls::getResources, getResources},
            {calls::postResource, postResource},
            {calls::getStats, getStats},
            {calls::postStat, postStat},
            {calls::getOsprelAverage, getOsprelAverage}};
}

}  // namespace server
