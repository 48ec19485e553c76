#pragma once
#include "app/api/records/ServerCall.h"
#include "engine/base/Json.h"

namespace pyxa {

// Reads that the game would send one by one at its start, and which travel as one call instead.
struct BatchRequestDataItem {
    std::string ID;      // the call's name
    std::string Method;  // "GET"
    std::string URL;     // without the host
    std::string Body;
    std::vector<std::string> Deps;

    void members(engine::Members& m) { m("ID", ID)("Method", Method)("URL", URL)("Body", Body)("Deps", Deps); }
};

struct BatchRequestData {
    std::vector<BatchRequestDataItem> Requests;

    void members(engine::Members& m) { m("Requests", Requests); }
};

struct BatchResponseDataBody {
    std::int32_t Code = 0;
    engine::JsonText Data;
    bool Success = false;

    void members(engine::Members& m) { m("Code", Code)("Data", Data)("Success", Success); }
};

struct BatchResponseDataItem {
    std::string ID;
    BatchResponseDataBody Body;
    bool IsExpired = false;  // answers one read only; the game marks what it has used

    void members(engine::Members& m) { m("ID", ID)("Body", Body)("IsExpired", IsExpired); }
};

struct BatchResponseData {
    std::vector<BatchResponseDataItem> Responses;

    void members(engine::Members& m) { m("Responses", Responses); }
};
using BatchResponse = Response<BatchResponseData>;

// The reads that the first batch asks for, in this order.
inline constexpr std::array<std::string_view, 19> BATCHED_CALLS = {
    "getResources",   "getResourceParameters", "getVipTierConfig", "getStats",         "getFTUE",
    "getDPConfig",    "getGameIconConfig",     "getMapConfig",     "getInboxMessages", "getDailyBonus",
    "getHourlyBonus", "getMiniChallenge",      "getAchievements",  "getBenefits",      "getPlayerData",
    "getStore",       "getBingoGame",          "getLevelConfig",   "getMiniGame"};

namespace calls {
inline constexpr ServerCall<BatchResponse, BatchRequestData> batch{"batch", "POST"};
}  // namespace calls

}  // namespace pyxa
