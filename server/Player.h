#pragma once
#include "app/api/records/Bingo.h"
#include "app/api/records/Challenges.h"
#include "app/api/records/Inbox.h"
#include "app/api/records/Lobby.h"
#include "app/api/records/MiniGame.h"
#include "app/api/records/Player.h"
#include "app/api/records/Progression.h"
#include "app/api/records/Store.h"

namespace server {

using pyxa::Resource;
using pyxa::ResourcesKeys;

struct BonusState {
    std::int64_t hourlyReadyAt = 0;
    std::int64_t dailyReadyAt = 0;
    std::int32_t streakDay = -1;  // of the last claim
    std::int64_t neverEndingAt = 0;

    void members(engine::Members& m) {
        m("HourlyReadyAt", hourlyReadyAt)("DailyReadyAt", dailyReadyAt)("StreakDay", streakDay);
        m("NeverEndingAt", neverEndingAt);
    }
};

struct MiniGameState {
    pyxa::MiniGameResponseData game;
    pyxa::MiniGameStatsResponseData stats;
    std::vector<std::vector<Resource>> boxes;
    std::vector<std::string> opened;  // empty for a closed box
    std::int64_t bet = 0;             // of which the closed ones pay so many games; 0: they keep what they hold
    std::int32_t picks = 0;

    void members(engine::Members& m) {
        m("Game", game)("Stats", stats)("Boxes", boxes)("Opened", opened)("Bet", bet)("Picks", picks);
    }
};

// How far the player has come with the wins that a host has planned.
struct ScriptedWinsState {
    std::string schedule;
    std::int32_t spins = 0;  // since the last one
    std::int32_t wins = 0;
    std::int32_t allSpins = 0;

    void members(engine::Members& m) { m("Schedule", schedule)("Spins", spins)("Wins", wins)("AllSpins", allSpins); }
};

// What the player has ordered, and what it has brought once it is paid.
struct OrderState {
    std::string ID;  // which only the player knows
    std::string Package;
    std::int64_t EndsAt = 0;      // it can be paid until then
    std::vector<Resource> Goods;  // as the till has named them, whatever they have grown to since
    std::optional<pyxa::TransactionValidationResponseData> Paid;

    void members(engine::Members& m) {
        m("OrderID", ID)("Package", Package)("EndsAt", EndsAt)("Goods", Goods)("Paid", Paid);
    }
};

struct OfferState {
    std::int64_t dealsEndAt = 0;
    std::int32_t currentDeal = 0;
    std::string bought;                                     // the package of the open deal, until the next one opens
    engine::OrderedMap<std::string, std::int64_t> popups;   // when each may come again
    std::vector<std::string> openPopups;                    // that were shown and not closed: their gifts wait
    engine::OrderedMap<std::string, std::int64_t> buttons;  // when the timer of each offer button ends
    std::vector<std::string> rewardLinks;
    std::vector<OrderState> orders;
    std::int64_t purseAt = 0;  // when play money last came
    std::string ratedVersion;  // of the game
    std::int32_t ratings = 0;  // of that version that were paid

    void members(engine::Members& m) {
        m("DealsEndAt", dealsEndAt)("CurrentDeal", currentDeal)("Bought", bought)("Popups", popups)("OpenPopups",
                                                                                                    openPopups);
        m("Buttons", buttons)("RewardLinks", rewardLinks)("Orders", orders)("PurseAt", purseAt);
        m("RatedVersion", ratedVersion)("Ratings", ratings);
    }
};

// How much the player plays on an ordinary day.
struct HabitState {
    std::int64_t day = 0;
    std::int64_t bets = 0;  // of this day
    std::int64_t spins = 0;
    double dailyBets = 0;
    double dailySpins = 0;
    std::int32_t films = 0;  // that were paid today

    void members(engine::Members& m) {
        m("Day", day)("Bets", bets)("Spins", spins)("DailyBets", dailyBets)("DailySpins", dailySpins)("Films", films);
    }
};

// All that the server knows of one player. It is kept as one document, so a game changes one row.
struct Player {
    pyxa::PlayerResponseData profile;
    engine::OrderedMap<std::string, std::int64_t> resources;
    pyxa::LevelConfigResponseData level;
    std::int64_t games = 0;
    std::int64_t replies = 0;  // that were remembered so far
    std::string session;       // the newest, which alone may play

    std::int32_t worlds = 1;               // that are open
    pyxa::AchievementsResponseData goals;  // of the next
    std::int64_t daysOnTheWay = 0;         // with a daily bonus each, until this visit began
    std::vector<pyxa::FavoriteServerData> favorites;
    std::vector<pyxa::InboxItem> inbox;
    BonusState bonuses;
    pyxa::BingoGameResponseData bingo;
    pyxa::MiniChallengeResponseData challenge;
    pyxa::TournamentPlayerInfo tournament;
    std::int64_t tournamentNumber = 0;
    std::int64_t tournamentAt = 0;   // when their first game in it was booked
    std::int64_t tournamentBet = 0;  // that they usually make, as of their last one
    MiniGameState miniGame;
    ScriptedWinsState scriptedWins;
    OfferState offers;
    HabitState habits;

    void members(engine::Members& m);
    static Player read(const std::string& document);  // throws where it is damaged, lest half a player is saved

    std::int32_t number() const { return profile.NumericID; }  // 0: nobody
    std::int64_t owned(const std::string& key) const;
    std::int64_t credits() const { return owned(ResourcesKeys::CREDITS); }

    // Adds to what the player owns; nothing falls below 0 or outgrows its limit. Returns the new amount.
    std::int64_t give(const std::string& key, std::int64_t amount);
    void give(const std::vector<Resource>& resources);
    std::vector<Resource> totals() const;
};

}  // namespace server
