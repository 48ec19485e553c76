/*
 * Keeps the player's way through the worlds: goals gather in player.goals as games and other
 * events are counted, currentGoals brings them in line with the content, and openWorld trades a
 * complete set for the next world. The number of open worlds in turn decides the benefits, the
 * locked parts of the map and, through inWorld, how large credit amounts are. wayToNextWorld lets
 * those amounts grow before the next world opens, by the days that beginVisit has stored. The
 * player must have at least one open world, since the newest is looked up at openWorlds - 1.
 */
#include <algorithm>
#include <cmath>

#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;

constexpr std::size_t MOST_FAVORITES = 24;
constexpr std::size_t MOST_MACHINES = 500;  // that are kept as played
constexpr std::size_t LONGEST_NAME = 50;
constexpr float POSTER_S = 4;

// A goal that was reached stays reached, whatever value comes later; a lower value can set back
// only an unfinished one. The value stops at the target.
void setGoal(Player& player, std::string_view type, std::int64_t value) {
    for (AchievementData& goal : player.goals.Items) {
        if (goal.Type == type && goal.Value < goal.Target) goal.Value = std::min(value, goal.Target);
    }
}

// The goals that open the next world, as the host sets them now. What the player has reached of one counts on.
std::vector<AchievementData> renewed(const Call& call, const std::vector<AchievementData>& goals) {
    const auto& worlds = call.content.map.Worlds;
    if (call.player.worlds >= std::ssize(worlds)) return {};
    std::vector<AchievementData> next = worlds[call.player.worlds].Goals;
    for (AchievementData& goal : next) {
        const auto before = std::ranges::find(goals, goal.Type, &AchievementData::Type);
        if (before != goals.end()) goal.Value = std::min(before->Value, goal.Target);
    }
    return next;
}

// What the player is counts as well as what they do.
const std::vector<AchievementData>& currentGoals(Call& call) {
    auto& goals = call.player.goals.Items;
    // renewed builds a new list before the old one is replaced, so it can read the very list that
    // it is assigned to. Types that the host has dropped vanish here.
    goals = renewed(call, goals);
    const auto& tiers = call.content.players.VIPTiers;
    const auto& tier = call.content.players.tierOf(call.player.owned(ResourcesKeys::VIP_POINTS));
    // tierOf has to return a reference into this same vector, for the distance from its first
    // element is the tier's index, 0 for the first.
    setGoal(call.player, "vip_level", &tier - tiers.data());
    setGoal(call.player, "level", call.player.level.Level);
    setGoal(call.player, "fb_connect", call.player.profile.FacebookID.empty() ? 0 : 1);
    return goals;
}

LevelConfigResponse getLevelConfig(Call& call) {
    return accept(call.player.level);
}

VipTierConfigResponse getVipTierConfig(Call& call) {
    return accept(VipTierConfigResponseData{call.content.players.VIPTiers});
}

AchievementsResponse getAchievements(Call& call) {
    currentGoals(call);
    return accept(call.player.goals);
}

BenefitsResponse getBenefits(Call& call) {
    return accept(benefitsOf(call));
}

WorldOpeningResponse openWorld(Call& call) {
    const auto& goals = currentGoals(call);
    const bool reached = std::ranges::all_of(goals, [](const auto& goal) { return goal.Value >= goal.Target; });
    // all_of is true for an empty list, which renewed gives when no world is left; without the
    // check for it the next line would read past the last world.
    if (goals.empty() || !reached) return Refusal{ResponseCodes::ErrorCheat, "The world's goals aren't reached"};
    // The world is counted as open before the gift and the reply are made, so benefitsOf and
    // currentGoals below speak of the new world. goals refers to the list that the next line
    // clears, so it has no use after that.
    const WorldContent& world = call.content.map.Worlds[call.player.worlds++];
    call.player.goals = {};
    call.player.daysOnTheWay = 0;
    call.player.give(world.Gift);
    return accept(WorldOpeningResponseData{.CurrentWorldID = world.ID,
                                           .OpenedBenefits = world.VisualBenefits,
                                           .Benefits = benefitsOf(call),
                                           .NewAchievements = currentGoals(call),
                                           .ResourcesDelta = world.Gift});
}

// How far the player had come to the next world when this visit began.
double wayToNextWorld(const Call& call) {
    const auto& worlds = call.content.map.Worlds;
    if (openWorlds(call) == std::ssize(worlds)) return 0;
    const auto& goals = worlds[openWorlds(call)].Goals;
    const auto days = std::ranges::find(goals, "daily_bonus", &AchievementData::Type);
    if (days == goals.end()) return 0;
    // The 1 keeps the way below 1 even when all days are done: 4 of 4 days give 4 / 5 = 0.8, and
    // the last step comes with the opening itself.
    return static_cast<double>(std::min(call.player.daysOnTheWay, days->Target)) /
           static_cast<double>(days->Target + 1);
}

// Players can read three digits and zeros.
std::int64_t inThreeDigits(double credits) {
    // The unit is the place of the third digit: 12345 has the unit 100 and becomes 12300. Amounts
    // below 100 count as 100 here, so the unit doesn't go under 1 and they are rounded to whole
    // credits.
    const double unit = std::pow(10, std::floor(std::log10(std::max(credits, 100.0))) - 2);
    return std::llround(std::round(credits / unit) * unit);
}

WorldData describe(const MapContent& map, const WorldContent& content, bool isLocked) {
    WorldData world{
        .ID = content.ID, .Version = 1, .Locked = isLocked, .MinBet = content.MinBet, .Featured = content.Featured};
    world.VisualBenefits = content.VisualBenefits;
    world.SpecialSlot = content.SpecialSlot;
    PanelDynamicConfigData& board = world.Panels.emplace_back(content.ID + "_board", "AdsPanel", true);
    for (const std::string& machine : map.New) board.Banners.push_back({machine, POSTER_S});
    world.Items.push_back("p::" + board.ID);
    for (const std::string& machine : content.Machines) {
        world.Items.push_back("s::" + machine);
        world.Games.push_back({.ID = machine,
                               .Icon = "icons/" + machine + ".png",
                               .IsActive = true,
                               .IsFeatured = std::ranges::count(map.Featured, machine) > 0,
                               .IsNew = std::ranges::count(map.New, machine) > 0,
                               .Name = machine});
    }
    return world;
}

WorldMapResponse getMapConfig(Call& call) {
    const GlobalBenefitsData benefits = benefitsOf(call);
    WorldMapResponseData map;
    map.ComingSoon.Enabled = true;
    for (const WorldContent& world : call.content.map.Worlds) {
        // The size before the push is the index of this world: with 2 open, 0 and 1 are unlocked
        // and 2 is locked.
        map.Worlds.push_back(describe(call.content.map, world, std::ssize(map.Worlds) >= openWorlds(call)));
    }
    map.Progressives.Enabled = benefits.SiteWideProgressives;
    for (const SharedJackpotContent& jackpot : call.content.jackpots.Shared) {
        if (jackpot.MustHitBy > 0) map.Progressives.Global.push_back(jackpot.Key);
    }
    std::ranges::copy_if(call.content.map.BetLevels, std::back_inserter(map.BetLevels),
                         [&](std::int64_t bet) { return bet <= benefits.MaxBet; });
    map.CurrentWorldID = map.Worlds[openWorlds(call) - 1].ID;
    map.FavoriteSlots = call.player.favorites;
    return accept(std::move(map));
}

FavoriteSlotsResponse addFavoriteSlot(Call& call) {
    const std::string& id = call.variable("SlotID");
    auto& favorites = call.player.favorites;
    if (!isMachine(call, id)) return Refusal{0, "There is no such machine"};
    if (std::ranges::count(favorites, id, &FavoriteServerData::ID) == 0) {
        if (favorites.size() >= MOST_FAVORITES) return Refusal{0, "There are enough favourites"};
        favorites.push_back({id});
    }
    return accept(favorites);
}

FavoriteSlotsResponse removeFavoriteSlots(Call& call) {
    // The commas at both ends make only whole IDs match: ",ab," isn't found in ",abc,d,".
    const std::string ids = "," + call.variable("ids") + ",";
    std::erase_if(call.player.favorites, [&](const FavoriteServerData& favorite) {
        return ids.find("," + favorite.ID + ",") != std::string::npos;
    });
    return accept(call.player.favorites);
}

}  // namespace

std::int32_t openWorlds(const Call& call) {
    return std::min(call.player.worlds, static_cast<std::int32_t>(call.content.map.Worlds.size()));
}

GlobalBenefitsData benefitsOf(const Call& call) {
    GlobalBenefitsData benefits = call.content.map.Worlds[openWorlds(call) - 1].Benefits;
    // Starts from the first world's amount, since inWorld multiplies by the growth from there; the
    // newest world's own amount would grow twice.
    benefits.HourlyBonusAmount = inWorld(call, call.content.map.Worlds.front().Benefits.HourlyBonusAmount);
    benefits.BingoGame = call.player.level.Level >= call.player.profile.BingoUnlockLvl;
    return benefits;
}

std::int64_t inWorld(const Call& call, std::int64_t credits) {
    const auto hourly = [&](std::int32_t world) {
        return static_cast<double>(call.content.map.Worlds[world].Benefits.HourlyBonusAmount);
    };
    const std::int32_t newest = openWorlds(call) - 1;
    // With hourly amounts of 100 in the first world, 400 in the newest and 900 in the next, 1000
    // credits grow to 4000, and with a way of 0.5 to 4000 * 2.25^0.5 = 6000. The next world is
    // looked up only when the way is above 0, which wayToNextWorld gives only if there is one.
    const double grown = static_cast<double>(credits) * (hourly(newest) / hourly(0)), way = wayToNextWorld(call);
    return way > 0 ? inThreeDigits(grown * std::pow(hourly(newest + 1) / hourly(newest), way)) : std::llround(grown);
}

std::vector<Resource> inWorld(const Call& call, std::vector<Resource> prize) {
    for (Resource& part : prize) {
        if (part.Key == ResourcesKeys::CREDITS) part.Value = inWorld(call, part.Value);
    }
    return prize;
}

void beginVisit(Call& call) {
    settleTournament(call);  // as it was announced
    const auto& goals = call.player.goals.Items;
    const auto days = std::ranges::find(goals, "daily_bonus", &AchievementData::Type);
    // Amounts from inWorld follow this copy, not the goal itself, so a day gained during the visit
    // leaves them alone. The tournament had to be settled with the old copy.
    call.player.daysOnTheWay = days == goals.end() ? 0 : days->Value;
}

bool isMachine(const Call& call, const std::string& id) {
    return std::ranges::any_of(call.content.map.Worlds,
                               [&](const WorldContent& world) { return std::ranges::count(world.Machines, id) > 0; });
}

void advanceGoal(Player& player, std::string_view type, std::int64_t by) {
    for (AchievementData& goal : player.goals.Items) {
        // Adding only what is left can neither pass the target nor overflow: at 90 of 100, a step
        // of 25 adds 10.
        if (goal.Type == type && goal.Value < goal.Target) goal.Value += std::min(by, goal.Target - goal.Value);
    }
}

void countForWorld(Player& player, const WagerRequestData& wager) {
    auto& played = player.goals.PlayedSlots;
    const bool isName = wager.GameKey.size() <= LONGEST_NAME && played.size() < MOST_MACHINES;
    if (isName && std::ranges::count(played, wager.GameKey) == 0) played.push_back(wager.GameKey);
    advanceGoal(player, "spins", 1);
    advanceGoal(player, "win_amount", wager.Prize);
    advanceGoal(player, "total_bets", wager.Bet);
    setGoal(player, "playing_slots", std::ssize(played));
    // A game without a win breaks the row, unless the goal was already reached, which setGoal
    // leaves alone.
    wager.Prize > 0 ? advanceGoal(player, "consecutive_wins", 1) : setGoal(player, "consecutive_wins", 0);
}

Rules worldRules() {
    return {{calls::getLevelConfig, getLevelConfig},
            {calls::getVipTierConfig, getVipTierConfig},
            {calls::getAchievements, getAchievements},
            {calls::getBenefits, getBenefits},
            {calls::openWorld, openWorld},
            {calls::getMapConfig, getMapConfig},
            {calls::addFavoriteSlot, addFavoriteSlot},
            {calls::removeFavoriteSlots, removeFavoriteSlots}};
}

}  // namespace server
