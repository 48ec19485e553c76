/*
 * Describes the server's replies about mini challenges and tournaments as plain records and
 * declares the calls that bring them. Each record hands its fields by name to an engine::Members
 * visitor through members(), so one list serves whatever walks the record, such as the log
 * printer. A field missing from members() stays out of sight of such visitors. The constants in
 * calls tie a reply type to a call's name and, where needed, its method and variables.
 */
#pragma once
#include "app/api/records/Resources.h"

namespace pyxa {

// The kinds of mini challenges.
inline constexpr auto CHALLENGE_TYPES =
    std::to_array<std::string_view>({"spin_above_count", "bet_amount", "win_amount", "win_count", "consecutive_win",
                                     "single_win", "big_win_count", "level_up_count", "tournament_wins_count",
                                     "super_win_count", "mega_win_count", "spin_count", "hourly_bonus_count"});

// The player figures from which a mini challenge was made.
struct MiniChallengeVariables {
    std::int64_t average_daily_bet = 0;
    std::int32_t average_daily_spins = 0;
    std::int64_t daily_bet_amount = 0;

    // The quoted names are what a visitor sees, and it meets them in this order. A fresh record is
    // logged as "[MiniChallengeVariables: average_daily_bet=0, average_daily_spins=0,
    // daily_bet_amount=0]".
    void members(engine::Members& m) {
        m("average_daily_bet", average_daily_bet)("average_daily_spins", average_daily_spins);
        m("daily_bet_amount", daily_bet_amount);
    }
};

// A task such as winning some amount on certain machines within a day.
struct MiniChallengeResponseData {
    std::string ID;
    std::string Type;
    // A list, although Progress is a single number, so it may be empty and needs a check before
    // its first element is read.
    std::vector<std::int64_t> Target;
    std::int64_t Reward = 0;
    std::int64_t RewardBingoBall = 0;
    std::int64_t EndTime = 0;
    // Sent along with EndTime so that the time left needs no clock of the device: 1700003600000 -
    // 1700000000000 = 3600000 milliseconds, one hour.
    std::int64_t CurrentTime = 0;
    std::int64_t Progress = 0;
    std::int32_t Index = 0;
    std::int32_t BatchSize = 0;
    std::string Status;  // "issued" or "started"
    MiniChallengeVariables Variables;
    std::vector<std::string> BatchGifts;
    std::vector<std::string> ActiveForSlots;

    void members(engine::Members& m) {
        m("ID", ID)("Type", Type)("Target", Target)("Reward", Reward)("RewardBingoBall", RewardBingoBall);
        m("EndTime", EndTime)("CurrentTime", CurrentTime)("Progress", Progress)("Index", Index)("BatchSize", BatchSize);
        m("Status", Status)("Variables", Variables)("BatchGifts", BatchGifts)("ActiveForSlots", ActiveForSlots);
    }
};
using MiniChallengeResponse = Response<MiniChallengeResponseData>;
using StartMiniChallengeResponse = BaseResponseData;

struct TournamentPlayerInfo {
    std::int32_t Place = 0;
    std::int64_t Score = 0;
    std::string FacebookID;
    std::int32_t IconIndex = 0;

    void members(engine::Members& m) {
        m("Place", Place)("Score", Score)("FacebookID", FacebookID)("IconIndex", IconIndex);
    }
};

struct TournamentPrize {
    std::int64_t Prize = 0;
    // An integer, so a share such as 12.5 can't be held here.
    std::int32_t Percentage = 0;

    void members(engine::Members& m) { m("Prize", Prize)("Percentage", Percentage); }
};

struct TournamentResponseData {
    std::string State;  // "active", "finished", "disabled" or "expired"
    std::string TournamentID;
    std::string TournamentUID;
    std::int32_t PlayersNumber = 0;
    std::int32_t Place = 0;
    std::int64_t CurrentTime = 0;
    std::int64_t EndAt = 0;
    std::int64_t PrizePool = 0;
    std::vector<std::int64_t> TopScore;
    std::vector<TournamentPlayerInfo> Near;  // players with about the same score
    std::int64_t NextAt = 0;
    std::vector<TournamentPrize> Prizes;

    void members(engine::Members& m) {
        m("State", State)("TournamentID", TournamentID)("TournamentUID", TournamentUID)("PlayersNumber", PlayersNumber);
        m("Place", Place)("CurrentTime", CurrentTime)("EndAt", EndAt)("PrizePool", PrizePool)("TopScore", TopScore);
        m("Near", Near)("NextAt", NextAt)("Prizes", Prizes);
    }
};
using TournamentResponse = Response<TournamentResponseData>;

namespace calls {
inline constexpr ServerCall<MiniChallengeResponse> getMiniChallenge{"getMiniChallenge"};
// The reply type is BaseResponseData itself, not a Response around a challenge record as with
// getMiniChallenge.
inline constexpr ServerCall<StartMiniChallengeResponse> postStartMiniChallenge{
    "postStartMiniChallenge", "POST", {"mini_challenge_key"}};
inline constexpr ServerCall<TournamentResponse> getTournament{"getTournament"};
}  // namespace calls

}  // namespace pyxa
