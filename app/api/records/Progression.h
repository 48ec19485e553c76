/*
 * Describes how far a player has come: the level, the VIP tiers, the goals of a world and the
 * benefits of the worlds opened so far. Four of the calls only read. openWorld is the one that
 * posts, and its reply brings the benefits and the new goals along, in the same records that
 * getBenefits and getAchievements use.
 */
#pragma once
#include "app/api/records/Resources.h"
#include "engine/base/Enum.h"

namespace pyxa {

// What has to be reached to open the next world. The names are also the server's.
PYXA_ENUM(AchievementID, std::int32_t, None, level, vip_level, total_bets, spins, win_amount, tournament_wins,
          challenges, hourly_bonus, daily_bonus, consecutive_wins, fb_connect, total_purchases, playing_slots,
          progressive_jackpots);

// What the game can tell of a new world.
inline constexpr auto WORLD_BENEFITS = std::to_array<std::string_view>(
    {"challenges", "suitcase", "daily_bonus_wheel", "hourly_bonus_amount", "hourly_bonus_frequency", "max_bet",
     "promotions", "favorites", "site_wide_progressive", "slot_progressive", "tournaments", "special_slot",
     "more_games", "more_bingo_balls",
     // what it gives
     "minor_gift", "major_gift", "grand_gift", "huge_gift", "neb", "cashback"});

struct LevelConfigResponseData {
    std::int32_t Level = 0;
    // A distance and not a threshold: if one level begins at 1,000 points and the next at 1,500,
    // this is 500.
    std::int64_t XPDelta = 0;  // from this level to the next
    std::int64_t XPLeft = 0;
    std::int64_t XPTotal = 0;

    void members(engine::Members& m) { m("Level", Level)("XPDelta", XPDelta)("XPLeft", XPLeft)("XPTotal", XPTotal); }
};
using LevelConfigResponse = Response<LevelConfigResponseData>;

struct VipTierRecord {
    // There is no upper bound in the record, so a tier ends where the next one begins. With bounds
    // of 0, 100 and 500, a player with 300 points is in the second.
    std::int64_t LowerBound = 0;  // VIP points
    // 1,000 coins with 0.5 become 1,500. A float keeps about seven digits, enough for the fraction
    // but not for a large amount of coins.
    float StoreBonus = 0;         // a fraction on top: 0.5 sells half as much again
    float DailyBonus = 0;
    float HourlyBonus = 0;

    void members(engine::Members& m) {
        m("LowerBound", LowerBound)("StoreBonus", StoreBonus)("DailyBonus", DailyBonus)("HourlyBonus", HourlyBonus);
    }
};
using VipTierConfigResponseData = ListOf<VipTierRecord>;
using VipTierConfigResponse = Response<VipTierConfigResponseData>;

// What must be reached in a world to open the next one.
struct AchievementData {
    // A name and not the number of an AchievementID, so reordering that enum doesn't change the
    // record.
    std::string Type;  // "level", "spins", "win_amount" ...
    std::int64_t Target = 0;
    // Stands against Target: 30 of 100 spins is a Value of 30 with a Target of 100.
    std::int64_t Value = 0;

    void members(engine::Members& m) { m("Type", Type)("Target", Target)("Value", Value); }
};

struct AchievementsResponseData {
    std::vector<AchievementData> Items;
    // Names and not a number, since a count alone couldn't tell a new machine from one played
    // before.
    std::vector<std::string> PlayedSlots;

    void members(engine::Members& m) { m("Items", Items)("PlayedSlots", PlayedSlots); }
};
using AchievementsResponse = Response<AchievementsResponseData>;

// What the worlds opened so far have unlocked.
struct GlobalBenefitsData {
    // A record that no reply has filled grants nothing: each switch is off and each amount is 0.
    bool BingoGame = false;
    bool Tournaments = false;
    bool SiteWideProgressives = false;
    bool SlotProgressives = false;
    bool Challenges = false;
    bool Favorites = false;
    bool NeverEndingBonus = false;
    std::int64_t MaxBet = 0;
    std::int64_t HourlyBonusFrequency = 0;
    std::int64_t HourlyBonusAmount = 0;
    std::int64_t HourlyBonusBingoBallsAmount = 0;
    std::string DailyBonusWheel;

    void members(engine::Members& m) {
        m("BingoGame", BingoGame)("Tournaments", Tournaments)("SiteWideProgressives", SiteWideProgressives);
        m("SlotProgressives", SlotProgressives)("Challenges", Challenges)("Favorites", Favorites);
        m("NeverEndingBonus", NeverEndingBonus)("MaxBet", MaxBet)("HourlyBonusFrequency", HourlyBonusFrequency);
        m("HourlyBonusAmount", HourlyBonusAmount)("HourlyBonusBingoBallsAmount", HourlyBonusBingoBallsAmount);
        m("DailyBonusWheel", DailyBonusWheel);
    }
};
using BenefitsResponse = Response<GlobalBenefitsData>;

struct WorldOpeningResponseData {
    std::string CurrentWorldID;
    std::vector<std::string> OpenedBenefits;
    // The whole state in the record that getBenefits also gives, so it can take the place of an
    // older one. OpenedBenefits beside it holds only names.
    GlobalBenefitsData Benefits;
    std::vector<AchievementData> NewAchievements;
    std::vector<Resource> ResourcesDelta;

    void members(engine::Members& m) {
        m("CurrentWorldID", CurrentWorldID)("OpenedBenefits", OpenedBenefits)("Benefits", Benefits);
        m("NewAchievements", NewAchievements)("ResourcesDelta", ResourcesDelta);
    }
};
using WorldOpeningResponse = Response<WorldOpeningResponseData>;

namespace calls {
inline constexpr ServerCall<VipTierConfigResponse> getVipTierConfig{"getVipTierConfig"};
inline constexpr ServerCall<AchievementsResponse> getAchievements{"getAchievements"};
inline constexpr ServerCall<BenefitsResponse> getBenefits{"getBenefits"};
// Sends neither a body nor a variable, so the game doesn't name a world. It learns from
// CurrentWorldID in the reply where the player is.
inline constexpr ServerCall<WorldOpeningResponse> openWorld{"openWorld", "POST"};
inline constexpr ServerCall<LevelConfigResponse> getLevelConfig{"getLevelConfig"};
}  // namespace calls

}  // namespace pyxa
