/*
 * Turns the content files into one Content and later answers questions from it: a setting, the
 * skin of a day, the bets that a level takes, the tier of a player. The amounts of a file are
 * checked as soon as it is read; rules that join several files wait until the last one is there.
 * The lookups lean on these checks, as tierOf() does on tiers that are sorted and not empty.
 */
#include "server/Content.h"

#include <chrono>
#include <cmath>

#include "server/ContentChecks.h"

namespace server {
namespace {

template <class T>
void read(const std::string& name, T& record) {
    const ContentFile file(name);
    file.read(engine::Field::of(record));
    checkAmounts(file, name, engine::Field::of(record));
}

// What the game promises for coming, an account, films and ratings is what the casino gives.
void promise(const PlayerContent& players, std::vector<pyxa::ResourceParameter>& parameters) {
    const std::pair<const char*, std::int64_t> promises[] = {
        {"starting_credits.credits", sum(players.Welcome, pyxa::ResourcesKeys::CREDITS)},
        {"account_reward", sum(players.FacebookReward, pyxa::ResourcesKeys::CREDITS)},
        {"ads_credits", players.Films.Coins},
        {"ads_credits_dp", players.Films.Coins},
        {"custom_rate_me.basic_reward", players.Ratings.Coins},
        {"custom_rate_me.premium_reward", players.Ratings.Coins},
    };
    for (const auto& [id, coins] : promises) {
        // The host's own entries with this ID go first, as parameter() stops at the first it
        // finds.
        std::erase_if(parameters, [id](const pyxa::ResourceParameter& parameter) { return parameter.ID == id; });
        parameters.push_back({id, std::to_string(coins)});
    }
}

}  // namespace

// An entry without a Value counts as none. An id that gets no Value from Parameters must be in
// SETTINGS, as the second search isn't checked for its end.
std::int64_t GameContent::parameter(std::string_view id) const {
    const auto found = std::ranges::find(Parameters, id, &pyxa::ResourceParameter::ID);
    if (found != Parameters.end() && found->Value) return std::stoll(*found->Value);
    return std::stoll(std::string(std::ranges::find(pyxa::SETTINGS, id, &pyxa::Setting::ID)->Default));
}

// A season may go beyond the end of the year.
std::string GameContent::skinAt(std::int64_t time) const {
    const std::chrono::sys_time<std::chrono::milliseconds> now{std::chrono::milliseconds(time)};
    const std::chrono::year_month_day date{std::chrono::floor<std::chrono::days>(now)};
    char today[8];
    std::snprintf(today, sizeof today, "%02u-%02u", static_cast<unsigned>(date.month()),
                  static_cast<unsigned>(date.day()));
    const auto isWorn = [&](const SkinContent& skin) {
        const bool hasBegun = skin.From <= today, isLeft = today <= skin.To;
        // From 12-20 to 01-06, the skin is worn on 12-25, which has begun, and on 01-03, which
        // isn't past the end, but not on 06-15. Both end days count.
        return skin.From <= skin.To ? hasBegun && isLeft : hasBegun || isLeft;
    };
    const auto skin = std::ranges::find_if(Skins, isWorn);
    return skin == Skins.end() ? "" : skin->Name;
}

std::int64_t LevelContent::xpDelta(std::int32_t level) const {
    double delta = static_cast<double>(FirstXPDelta) * std::pow(Growth, level - 1);
    // The limit comes before the conversion, as pow() can exceed what 64 bits hold. 1000 with a
    // Growth of 1.5 makes 2250 at level 3.
    return static_cast<std::int64_t>(std::min(delta, static_cast<double>(LargestXPDelta)));
}

// Searches from the highest tier down: with bounds of 0, 100 and 500, 250 points reach the second.
// Points below the lowest bound still give the first tier.
const pyxa::VipTierRecord& PlayerContent::tierOf(std::int64_t vipPoints) const {
    auto reached = std::ranges::find_if(VIPTiers.rbegin(), VIPTiers.rend(),
                                        [&](const auto& tier) { return tier.LowerBound <= vipPoints; });
    return reached == VIPTiers.rend() ? VIPTiers.front() : *reached;
}

Content Content::read(const std::string& dataFolder, const HouseRules& house) {
    Content content;
    content.dataFolder = dataFolder;
    // Without server:: the name would mean Content::read itself.
    server::read("game", content.game);
    server::read("players", content.players);
    server::read("map", content.map);
    server::read("jackpots", content.jackpots);
    server::read("bonuses", content.bonuses);
    server::read("store", content.store);
    server::read("challenges", content.challenges);
    server::read("tournaments", content.tournaments);
    server::read("bingo", content.bingo);
    server::read("mini-game", content.miniGame);
    server::read("offers", content.offers);
    checkNames(content);
    checkSense(content, house);
    promise(content.players, content.game.Parameters);
    return content;
}

}  // namespace server
