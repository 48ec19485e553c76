#pragma once
#include "app/api/records/Bonuses.h"
#include "app/api/records/Challenges.h"
#include "app/api/records/Configuration.h"
#include "app/api/records/Inbox.h"
#include "app/api/records/Lobby.h"
#include "app/api/records/MiniGame.h"
#include "app/api/records/Offers.h"
#include "app/api/records/Progression.h"
#include "app/api/records/Slots.h"
#include "app/api/records/Store.h"

namespace server {

using pyxa::Resource;

// What the lobby wears each year from one day to another, both written as 12-31: a file of content/assets/skins.
struct SkinContent {
    std::string Name;
    std::string From;
    std::string To;

    void members(engine::Members& m) { m("Name", Name)("From", From)("To", To); }
};

// What one casino allows and others don't.
struct HouseRules {
    bool testing = false;    // players may give themselves what others wait for
    bool playMoney = false;  // there is something to buy, for money that the casino gives away itself
    bool accounts = false;   // guests can log in to accounts of their own
};

// Texts and settings that the game reads when it starts.
struct GameContent {
    std::string OldestVersion;  // of the game that may still play here
    std::string NewestVersion;
    std::vector<std::string> LoadingTexts;
    std::vector<pyxa::ResourceParameter> Parameters;
    pyxa::FTUEResponseData FirstSpins;
    pyxa::SlotsBetsData SlotsBets;
    std::optional<pyxa::ScriptedWinsResponseData> ScriptedWins;
    std::vector<pyxa::GameIconResponseData> GameIcons;  // promotions, each for a week in its turn
    std::vector<SkinContent> Skins;

    std::int64_t parameter(std::string_view id) const;  // as the host has set it, or as it usually is
    std::string skinAt(std::int64_t time) const;        // none: the lobby as it always is

    void members(engine::Members& m) {
        m("OldestVersion", OldestVersion)("NewestVersion", NewestVersion);
        m("LoadingTexts", LoadingTexts)("Parameters", Parameters)("FirstSpins", FirstSpins)("SlotsBets", SlotsBets);
        m("ScriptedWins", ScriptedWins)("GameIcons", GameIcons)("Skins", Skins);
    }
};

// Each level takes so many times more bets than the one before, up to a limit: at the highest bet none is more than
// some evenings away.
struct LevelContent {
    std::int64_t FirstXPDelta = 0;
    double Growth = 1;
    std::int64_t LargestXPDelta = 0;
    std::int64_t Credits = 0;
    std::int64_t VIPPoints = 0;

    void members(engine::Members& m) {
        m("FirstXPDelta", FirstXPDelta)("Growth", Growth)("LargestXPDelta", LargestXPDelta);
        m("Credits", Credits)("VIPPoints", VIPPoints);
    }

    std::int64_t xpDelta(std::int32_t level) const;  // from the level to the next
};

// What a player may earn without playing or paying for it, by watching a film.
struct FilmContent {
    std::int64_t Coins = 0;
    std::int32_t PerDay = 0;

    void members(engine::Members& m) { m("Coins", Coins)("PerDay", PerDay); }
};

// The same by rating the game, first here and then before others.
struct RatingContent {
    std::int64_t Coins = 0;
    std::int32_t PerVersion = 0;  // of the game

    void members(engine::Members& m) { m("Coins", Coins)("PerVersion", PerVersion); }
};

struct PlayerContent {
    std::vector<Resource> Welcome;
    pyxa::InboxItem WelcomeMessage;
    std::int32_t MaxBingoBall = 0;
    std::int32_t BingoUnlockLvl = 0;
    std::int32_t SessionHours = 0;  // a session ends when the game was silent for so long
    LevelContent Levels;
    std::vector<pyxa::VipTierRecord> VIPTiers;
    FilmContent Films;
    RatingContent Ratings;
    std::vector<Resource> FacebookReward;

    void members(engine::Members& m) {
        m("Welcome", Welcome)("WelcomeMessage", WelcomeMessage)("MaxBingoBall", MaxBingoBall)("BingoUnlockLvl",
                                                                                              BingoUnlockLvl);
        m("SessionHours", SessionHours)("Levels", Levels)("VIPTiers", VIPTiers)("Films", Films);
        m("Ratings", Ratings)("FacebookReward", FacebookReward);
    }

    const pyxa::VipTierRecord& tierOf(std::int64_t vipPoints) const;
};

struct WorldContent {
    std::string ID;
    std::int64_t MinBet = 0;
    bool Featured = false;  // also those may enter who haven't opened it
    std::vector<std::string> Machines;
    std::vector<pyxa::AchievementData> Goals;  // that open it
    std::vector<std::string> VisualBenefits;
    std::string SpecialSlot;            // the machine that stands for the benefit "special_slot"
    pyxa::GlobalBenefitsData Benefits;  // once it is open
    std::vector<Resource> Gift;

    void members(engine::Members& m) {
        m("ID", ID)("MinBet", MinBet)("Featured", Featured)("Machines", Machines)("Goals", Goals);
        m("VisualBenefits", VisualBenefits)("SpecialSlot", SpecialSlot)("Benefits", Benefits)("Gift", Gift);
    }
};

struct MapContent {
    std::vector<std::int64_t> BetLevels;
    std::vector<std::string> New, Featured;  // machines that wear a ribbon
    std::vector<WorldContent> Worlds;

    void members(engine::Members& m) { m("BetLevels", BetLevels)("New", New)("Featured", Featured)("Worlds", Worlds); }
};

inline constexpr const char* WHEEL_JACKPOT = "bonus_wheel";  // that only the daily wheel pays

// A jackpot of all machines. It takes a share of each bet and falls before it reaches its limit.
struct SharedJackpotContent {
    std::string Key;
    std::int64_t Seed = 0;
    std::int64_t MustHitBy = 0;  // 0: only the daily wheel pays it
    std::int64_t MinBet = 0;
    std::int64_t MaxBet = 0;
    double Share = 0;

    void members(engine::Members& m) {
        m("Key", Key)("Seed", Seed)("MustHitBy", MustHitBy)("MinBet", MinBet)("MaxBet", MaxBet)("Share", Share);
    }
};

struct JackpotContent {
    std::vector<SharedJackpotContent> Shared;

    void members(engine::Members& m) { m("Shared", Shared); }
};

inline constexpr const char* SUPER_WHEEL = "super_wheel";  // that is sold; the others turn each day

// A gift bag holds credits between two amounts, and some bingo balls.
struct GiftContent {
    std::int64_t From = 0;
    std::int64_t To = 0;
    std::int64_t BingoBalls = 0;

    void members(engine::Members& m) { m("From", From)("To", To)("BingoBalls", BingoBalls); }
};

struct BonusContent {
    std::int32_t DailyHours = 0;
    std::int32_t StreakHours = 0;  // a streak ends when the bonus waits for so long
    std::vector<std::int64_t> Streak;
    std::vector<pyxa::BonusWheelMetadata> Wheels;
    std::string SuperWheelPackage;
    std::int64_t NeverEndingInitial = 0;
    std::int64_t NeverEndingLimit = 0;
    std::vector<pyxa::Range> NeverEndingRanges;
    engine::OrderedMap<std::string, GiftContent> Gifts;
    std::vector<std::string> WinGifts;  // a big win brings one of these

    void members(engine::Members& m) {
        m("DailyHours", DailyHours)("StreakHours", StreakHours)("Streak", Streak)("Wheels", Wheels);
        m("SuperWheelPackage", SuperWheelPackage)("NeverEndingInitial", NeverEndingInitial);
        m("NeverEndingLimit", NeverEndingLimit)("NeverEndingRanges", NeverEndingRanges)("Gifts", Gifts);
        m("WinGifts", WinGifts);
    }
};

// How much play money there is, in cents.
struct PurseContent {
    std::int64_t First = 0;
    std::int64_t Daily = 0;
    std::int64_t Most = 0;

    void members(engine::Members& m) { m("First", First)("Daily", Daily)("Most", Most); }
};

struct StoreContent {
    PurseContent Purse;
    pyxa::StoreResponseData Store;
    std::vector<pyxa::IAPPackage> Packages;

    void members(engine::Members& m) { m("Purse", Purse)("Store", Store)("Packages", Packages); }
};

struct ChallengeContent {
    std::int32_t Hours = 0;
    std::vector<pyxa::MiniChallengeResponseData> Tasks;  // given in turn
    std::vector<std::string> BatchGifts;                 // for each task of a batch; empty: no gift

    void members(engine::Members& m) { m("Hours", Hours)("Tasks", Tasks)("BatchGifts", BatchGifts); }
};

// A tournament follows the other. The player's rivals are made up; their scores grow at paces of their own.
struct TournamentContent {
    std::int32_t Minutes = 0;
    std::int32_t PauseMinutes = 0;
    std::int32_t Rivals = 0;
    std::int32_t SlowestPace = 0;  // points a minute
    std::int32_t FastestPace = 0;
    std::vector<pyxa::TournamentPrize> Prizes;  // by place; the last is shared

    void members(engine::Members& m) {
        m("Minutes", Minutes)("PauseMinutes", PauseMinutes)("Rivals", Rivals)("SlowestPace", SlowestPace);
        m("FastestPace", FastestPace)("Prizes", Prizes);
    }
};

struct BingoCardContent {
    std::string Name;
    std::vector<std::int32_t> WinTemplates;
    std::int32_t Balls = 0;  // by which the card is won at the latest
    std::string Gift;

    void members(engine::Members& m) { m("Name", Name)("WinTemplates", WinTemplates)("Balls", Balls)("Gift", Gift); }
};

struct BingoContent {
    std::int32_t Hours = 0;
    std::vector<BingoCardContent> Cards;  // by level

    void members(engine::Members& m) { m("Hours", Hours)("Cards", Cards); }
};

struct PickABoxContent {
    std::vector<std::int32_t> Delivery;
    std::vector<std::vector<Resource>> Boxes;  // dealt in a new order each time

    void members(engine::Members& m) { m("Delivery", Delivery)("Boxes", Boxes); }
};

struct MiniGameContent {
    std::int32_t Hours = 0;
    pyxa::MiniGameResponseData Game;
    std::vector<PickABoxContent> Levels;

    void members(engine::Members& m) { m("Hours", Hours)("Game", Game)("Levels", Levels); }
};

struct RewardLinkContent {
    std::string Token;
    std::int64_t EndAt = 0;
    std::vector<Resource> Resources;

    void members(engine::Members& m) { m("Token", Token)("EndAt", EndAt)("Resources", Resources); }
};

struct OfferContent {
    std::vector<pyxa::DynamicPopupData> Popups;
    std::int32_t ButtonHours = 0;  // that the offer button of a popup is shown
    std::int32_t DealHours = 0;
    std::string DealBackground;  // of their screen; none: the usual one
    std::vector<struct pyxa::Deals> Deals;
    std::vector<RewardLinkContent> RewardLinks;

    void members(engine::Members& m) {
        m("Popups", Popups)("ButtonHours", ButtonHours)("DealHours", DealHours)("DealBackground", DealBackground);
        m("Deals", Deals)("RewardLinks", RewardLinks);
    }
};

// What an editor of the game would set: amounts, times and tables, one file each in content/server.
struct Content {
    GameContent game;
    PlayerContent players;
    MapContent map;
    JackpotContent jackpots;
    BonusContent bonuses;
    StoreContent store;
    ChallengeContent challenges;
    TournamentContent tournaments;
    BingoContent bingo;
    MiniGameContent miniGame;
    OfferContent offers;
    std::string dataFolder;  // where a host's own pictures and skins may stand

    // Throws with the faulty file, its line and what would be right.
    static Content read(const std::string& dataFolder = "", const HouseRules& house = {});
};

}  // namespace server
