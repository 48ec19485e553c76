/*
 * Declares what the game reads and changes about a player: the profile, the resources, the
 * statistics and the average play. getPlayerData reads the whole profile at once, while changes go
 * out one by one, most of them with a small record as the body. Where a change has nothing to tell
 * but its outcome, the reply is a bare BaseResponseData. postStat and postResource reply with data
 * of their own.
 */
#pragma once
#include "app/api/records/Resources.h"

namespace pyxa {

// The fields start out as zero, false or empty, which are also values that a real player can have.
// Whether a record came at all shows only in the optional Data of PlayerResponse.
struct PlayerResponseData {
    bool IsPrivateEmail = false;
    bool TestUser = false;
    bool BDE = false;  // black diamond elite, the highest tier
    std::int64_t InstalledAt = 0;
    std::int64_t LastLogin = 0;
    std::int32_t IconIndex = 0;
    std::int32_t SessionCount = 0;
    // 499 stands for 4.99 dollars. With 32 bits it reaches to about 21 million dollars.
    std::int32_t TotalSpendUSD = 0;  // in cents
    std::int32_t VipTier = 0;
    std::int32_t ScriptedSpinIndex = 0;
    std::int32_t NumericID = 0;
    std::int32_t BingoUnlockLvl = 0;
    std::int32_t MaxBingoBall = 0;
    std::int64_t MaxPlayMoney = 0;    // in cents; 0: there is none
    std::int64_t DailyPlayMoney = 0;  // comes with each day on which the player does
    std::string ID;
    std::string Name;
    std::string Email;
    std::string CustomEmail;
    std::string CountryCode;
    std::string DocType;
    std::string FacebookID;
    std::string AppleID;
    std::string FacebookBusinessToken;
    std::string BirthDay;

    // Nothing but care ties this list to the fields above: a new field has to be added here too,
    // or Members never sees it.
    void members(engine::Members& m) {
        m("IsPrivateEmail", IsPrivateEmail)("TestUser", TestUser)("BDE", BDE)("InstalledAt", InstalledAt);
        m("LastLogin", LastLogin)("IconIndex", IconIndex)("SessionCount", SessionCount)("TotalSpendUSD", TotalSpendUSD);
        m("VipTier", VipTier)("ScriptedSpinIndex", ScriptedSpinIndex)("NumericID", NumericID);
        m("BingoUnlockLvl", BingoUnlockLvl)("MaxBingoBall", MaxBingoBall)("MaxPlayMoney", MaxPlayMoney);
        m("DailyPlayMoney", DailyPlayMoney)("ID", ID)("Name", Name)("Email", Email);
        m("CustomEmail", CustomEmail)("CountryCode", CountryCode)("DocType", DocType)("FacebookID", FacebookID);
        m("AppleID", AppleID)("FacebookBusinessToken", FacebookBusinessToken)("BirthDay", BirthDay);
    }
};
using PlayerResponse = Response<PlayerResponseData>;

// Whether a number that the server keeps becomes the value, or grows by it.
PYXA_ENUM(POSTStatOperation, int, set, incr);
using POSTResourceOperation = POSTStatOperation;

// With a stored 40 and a Value of 5, "set" leaves 5 and "incr" leaves 45. The operation goes as
// text, so the names in POSTStatOperation matter and their numbers don't.
struct StatsValueChangeRequestData {
    std::string Action;  // the operation's name
    std::int64_t Value = 0;

    void members(engine::Members& m) { m("Action", Action)("Value", Value); }
};

// Asks for what the player was told that a film brings, or a rating of the game.
struct ResourceSetValueRequestData {
    std::string Action;
    std::int64_t Value = 0;
    // Tells the two uses apart; left alone, it means the film.
    bool IsForRating = false;

    void members(engine::Members& m) { m("Action", Action)("Value", Value)("IsForRating", IsForRating); }
};
using ResourceSetValueResponse = Response<std::vector<Resource>>;

// Statistics are what the game remembers about a player: spins made, tutorials seen, consents given.
struct Stat {
    // There is only a number to each key, so a yes or no, such as a consent, has to be kept as a
    // number too.
    std::string Key;
    std::int64_t Value = 0;

    void members(engine::Members& m) { m("Key", Key)("Value", Value); }
};
using StatsResponseData = ListOf<Stat>;
using StatsResponse = Response<StatsResponseData>;
using StatsSetValueResponse = Response<Stat>;

struct POSTEmailRequestData {
    std::string Email;

    void members(engine::Members& m) { m("Email", Email); }
};
using POSTEmailResponse = BaseResponseData;

// Also the body of scriptedSpinIndex, through an alias further down. A field added for the icon
// would go out with that call as well.
struct POSTIconIndexRequestData {
    std::int32_t Value = 0;

    void members(engine::Members& m) { m("Value", Value); }
};
using POSTIconIndexResponse = BaseResponseData;

using ScriptedSpinIndexRequestData = POSTIconIndexRequestData;
using ScriptedSpinIndexResponse = BaseResponseData;

struct ChangeNameRequest {
    std::string Name;

    void members(engine::Members& m) { m("Name", Name); }
};
using ChangeNameResponse = BaseResponseData;

// Not the same as POSTEmailRequestData: this one names its field CustomEmail, that one Email, and
// the profile holds both side by side.
struct ChangeEmailRequest {
    std::string CustomEmail;

    void members(engine::Members& m) { m("CustomEmail", CustomEmail); }
};
using ChangeMailResponse = BaseResponseData;

using DeleteUserResponse = BaseResponseData;

// The average play of the last days, for analytics.
struct OsprelAverageResponseData {
    // Averages needn't be whole: 7 spins on 2 days make 3.5.
    double AverageDailyBet = 0;
    double AverageDailySpins = 0;
    double DailyBetAmount = 0;

    void members(engine::Members& m) {
        m("AverageDailyBet", AverageDailyBet)("AverageDailySpins", AverageDailySpins)("DailyBetAmount", DailyBetAmount);
    }
};
using OsprelAverageResponse = Response<OsprelAverageResponseData>;

namespace calls {
inline constexpr ServerCall<PlayerResponse> getPlayerData{"getPlayerData"};
// The reply's Data is the vector itself. Unlike the lists made with ListOf, it has no Items around
// it.
inline constexpr ServerCall<ResourceSetValueResponse, ResourceSetValueRequestData> postResource{
    "postResource", "POST", {"PARAMS"}};
// GET is the default and stands here only because the variables come after it in the braces.
inline constexpr ServerCall<StatsResponse> getStats{"getStats", "GET", {"stat_keys"}};
// The key goes in the address, the operation and its value in the body. The reply holds one Stat,
// where getStats gives a list.
inline constexpr ServerCall<StatsSetValueResponse, StatsValueChangeRequestData> postStat{
    "postStat", "POST", {"stat_key"}};
inline constexpr ServerCall<POSTEmailResponse, POSTEmailRequestData> postEmail{"postEmail", "POST"};
inline constexpr ServerCall<POSTIconIndexResponse, POSTIconIndexRequestData> postIconIndex{"postIconIndex", "POST"};
inline constexpr ServerCall<ScriptedSpinIndexResponse, ScriptedSpinIndexRequestData> scriptedSpinIndex{
    "scriptedSpinIndex", "POST"};
// Has neither a body nor a variable, so only the session that it is sent in can say whose account
// goes.
inline constexpr ServerCall<DeleteUserResponse> deleteUser{"deleteUser", "DELETE"};
inline constexpr ServerCall<ChangeNameResponse, ChangeNameRequest> postChangeName{"postChangeName", "POST"};
inline constexpr ServerCall<ChangeMailResponse, ChangeEmailRequest> postChangeEmail{"postChangeEmail", "POST"};
inline constexpr ServerCall<OsprelAverageResponse> getOsprelAverage{"getOsprelAverage"};
}  // namespace calls

}  // namespace pyxa
