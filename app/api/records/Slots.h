#pragma once
#include "app/api/records/ServerCall.h"
#include "engine/base/Json.h"

namespace pyxa {

// The bets of a machine that has steps of its own.
struct SlotBets {
    std::string SlotID;  // "s::Machine001"
    std::vector<std::int64_t> BetLevels;

    void members(engine::Members& m) { m("SlotID", SlotID)("BetLevels", BetLevels); }
};

struct SlotsBetsData {
    std::vector<struct SlotBets> SlotBets;

    void members(engine::Members& m) { m("SlotBets", SlotBets); }
};
using SlotsBetsResponse = Response<SlotsBetsData>;

// A jackpot that grows with the bets of everyone who plays for it.
struct ProgressiveData {
    std::string KeyName;
    std::int64_t Value = 0;
    std::int64_t MustHitBy = 0;  // no higher than this
    std::int64_t MinBet = 0;
    std::int64_t MaxBet = 0;

    bool operator==(const ProgressiveData&) const = default;

    void members(engine::Members& m) {
        m("KeyName", KeyName)("Value", Value)("MustHitBy", MustHitBy)("MinBet", MinBet)("MaxBet", MaxBet);
    }
};
using ProgressivesResponseData = ListOf<ProgressiveData>;
using ProgressiveResponse = Response<ProgressivesResponseData>;

// A jackpot of one machine: each bet has an amount of its own.
struct ScalingProgressiveBucketData {
    std::int64_t Bucket = 0;  // the bet
    std::int64_t Value = 0;

    void members(engine::Members& m) { m("Bucket", Bucket)("Value", Value); }
};

struct ScalingProgressiveData {
    std::optional<std::vector<ScalingProgressiveBucketData>> Buckets;

    void members(engine::Members& m) { m("Buckets", Buckets); }
};
using ScalingProgressiveResponse = Response<ScalingProgressiveData>;

// A plan that grants a player wins now and then.
struct ScriptedWinsCfg {
    std::vector<std::string> SlotIDs;
    std::int32_t Spin = 0;   // a win comes after about so many spins
    std::int32_t Times = 0;  // wins at most
    double Deviation = 0;    // of Spin, in percent
    double BalanceThreshold = 0;

    void members(engine::Members& m) {
        m("SlotIDs", SlotIDs)("Spin", Spin)("Times", Times)("Deviation", Deviation);
        m("BalanceThreshold", BalanceThreshold);
    }
};

struct ScriptedWinsResponseData {
    std::string ScheduleID;
    std::uint32_t ConfigID = 0;
    std::int32_t SpinCount = 0;
    std::int32_t WinCount = 0;
    std::int32_t AllSpins = 0;
    std::optional<struct ScriptedWinsCfg> ScriptedWinsCfg;

    void members(engine::Members& m) {
        m("ScheduleID", ScheduleID)("ConfigID", ConfigID)("SpinCount", SpinCount)("WinCount", WinCount);
        m("AllSpins", AllSpins)("ScriptedWinsCfg", ScriptedWinsCfg);
    }
};
using ScriptedWinsResponse = Response<ScriptedWinsResponseData>;

// How a game can be made to end.
inline constexpr std::string_view SCRIPTED_GAMES[] = {"no_win",    "small_win", "medium_win", "big_win",
                                                      "super_win", "mega_win",  "mini_game",  "free_game"};

// A new player's first spins come out as listed here.
struct ScriptedSpinModel {
    std::int32_t Index = 0;  // 1 for the first spin ever
    std::string WinType;     // one of SCRIPTED_GAMES

    void members(engine::Members& m) { m("Index", Index)("WinType", WinType); }
};

struct FTUEResponseData {
    std::int32_t ScriptedSpinFrom = 0;
    std::int32_t ScriptedSpinTo = 0;
    std::vector<ScriptedSpinModel> ScriptedSpins;

    void members(engine::Members& m) {
        m("ScriptedSpinFrom", ScriptedSpinFrom)("ScriptedSpinTo", ScriptedSpinTo)("ScriptedSpins", ScriptedSpins);
    }
};
using FTUEResponse = Response<FTUEResponseData>;

// What a machine wants to find again next time. Only the machine knows what is in it.
using GetSlotProgressResponse = Response<engine::JsonText>;
using PostSlotProgressRequestData = engine::JsonText;
using PostSlotProgressResponse = BaseResponseData;

// The progress with what was posted since: objects are merged member by member, everything else takes the place of what
// was there. None where the news are no object.
std::optional<std::string> mergeJsonProgress(std::string_view progress, std::string_view posted);

namespace calls {
inline constexpr ServerCall<FTUEResponse> getFTUE{"getFTUE"};
inline constexpr ServerCall<ProgressiveResponse> getProgressives{"getProgressives", "GET", {"keys"}};
inline constexpr ServerCall<ScalingProgressiveResponse> getScalingProgressive{
    "getScalingProgressive", "GET", {"progKey"}};
inline constexpr ServerCall<SlotsBetsResponse> getSlotsBets{"getSlotsBets"};
inline constexpr ServerCall<GetSlotProgressResponse> getSlotProgress{"getSlotProgress", "GET", {"SlotID"}};
inline constexpr ServerCall<PostSlotProgressResponse, PostSlotProgressRequestData> postSlotProgress{
    "postSlotProgress", "POST", {"SlotID"}};
inline constexpr ServerCall<ScriptedWinsResponse> getScriptedWins{"getScriptedWins"};
}  // namespace calls

}  // namespace pyxa
