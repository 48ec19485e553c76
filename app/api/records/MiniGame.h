/*
 * Holds the records of the mini game, from its level and gathered tokens to the boxes that are
 * opened, and the calls that exchange them. MiniGameCurrentResponseData bundles the game, its
 * statistics and the counts of its level in one reply, while other calls bring the game, the
 * statistics or the progress alone. OpenBoxRequestData is the one record here that the game sends;
 * the others come back as replies.
 */
#pragma once
#include "app/api/records/Resources.h"

namespace pyxa {

// The mini game: spins drop tokens; enough of them open a board of boxes to pick from.
struct SpinOdd {
    std::int64_t From = 0;  // this bet
    std::int64_t To = 0;    // and up to this one
    // 0.25 means 25 percent, so it must not be divided by 100 again.
    float Percent = 0;      // a fraction of 1

    void members(engine::Members& m) { m("From", From)("To", To)("Percent", Percent); }
};

struct MiniGameResponseData {
    std::string Type;  // "pick_a_box"
    std::int64_t EndAt = 0;
    std::int64_t CurrentTime = 0;
    std::string UID;
    std::string LevelUID;
    std::int32_t Level = 0;
    std::int32_t Progress = 0;  // tokens gathered
    // The number that Progress is measured against: 30 of 40 is three quarters. It starts at 0, so
    // check it before dividing.
    std::int32_t Target = 0;
    std::int64_t EligibleBet = 0;
    std::vector<SpinOdd> SpinOdds;
    std::string Background;
    std::string Icon;
    std::int32_t GameCountersNumber = 0;
    std::int32_t LevelsCompleted = 0;

    void members(engine::Members& m) {
        m("Type", Type)("EndAt", EndAt)("CurrentTime", CurrentTime)("UID", UID)("LevelUID", LevelUID)("Level", Level);
        m("Progress", Progress)("Target", Target)("EligibleBet", EligibleBet)("SpinOdds", SpinOdds);
        m("Background", Background)("Icon", Icon)("GameCountersNumber", GameCountersNumber);
        m("LevelsCompleted", LevelsCompleted);
    }
};
using MiniGameResponse = Response<MiniGameResponseData>;

struct MiniGameStatsResponseData {
    std::int64_t StartTs = 0;
    std::int64_t CurrentTime = 0;
    std::int64_t TotalSpins = 0;
    std::int64_t TotalBet = 0;
    std::int64_t TotalWin = 0;
    std::int64_t TotalWonSpins = 0;
    std::int32_t LevelCountersNumber = 0;

    void members(engine::Members& m) {
        m("StartTs", StartTs)("CurrentTime", CurrentTime)("TotalSpins", TotalSpins)("TotalBet", TotalBet);
        m("TotalWin", TotalWin)("TotalWonSpins", TotalWonSpins)("LevelCountersNumber", LevelCountersNumber);
    }
};
using MiniGameStatsResponse = Response<MiniGameStatsResponseData>;

// Both counts start at 0, so a share worked out from them needs a guard against division by zero.
struct MiniGameLevelStatsResponseData {
    std::int32_t ElementsTotal = 0;
    std::int32_t ElementsCollected = 0;

    void members(engine::Members& m) { m("ElementsTotal", ElementsTotal)("ElementsCollected", ElementsCollected); }
};

struct MiniGameCurrentResponseData {
    bool Expired = false;
    bool LevelFinished = false;
    // Held by value, so there is a game record here even when Expired is set. A record that nobody
    // filled has Target 0 and an empty UID, and its mere presence says nothing.
    MiniGameResponseData CurrentGame;
    MiniGameStatsResponseData Stats;
    MiniGameLevelStatsResponseData LevelStats;

    void members(engine::Members& m) {
        m("Expired", Expired)("LevelFinished", LevelFinished)("CurrentGame", CurrentGame)("Stats", Stats);
        m("LevelStats", LevelStats);
    }
};
using MiniGameCurrentResponse = Response<MiniGameCurrentResponseData>;

// Carries the progress without its Target, so whoever shows a share needs the Target from a
// MiniGameResponseData.
struct MiniGameProgressResponseData {
    std::int32_t Progress = 0;

    void members(engine::Members& m) { m("Progress", Progress); }
};
using MiniGameProgressResponse = Response<MiniGameProgressResponseData>;

struct PickABoxResponseData {
    std::vector<std::string> Boxes;      // what each held; none while it is closed
    // {3, 2} stands for three picks in the first round and two in the second.
    std::vector<std::int32_t> Delivery;  // picks for each round
    std::int32_t AvailablePicks = 0;
    // Each inner list belongs to one box, which may therefore hold several resources.
    std::vector<std::vector<Resource>> Prizes;  // the same as amounts
    // Sorted by worth and not by place, so an index into Boxes doesn't fit here.
    std::vector<std::vector<Resource>> Hidden;  // what the closed ones hold, the best first

    void members(engine::Members& m) {
        m("Boxes", Boxes)("Delivery", Delivery)("AvailablePicks", AvailablePicks)("Prizes", Prizes)("Hidden", Hidden);
    }
};
using PickABoxResponse = Response<PickABoxResponseData>;

struct OpenBoxRequestData {
    // 0 is the default as well as an index, so a request that was never filled in looks the same
    // as one for box 0.
    std::int32_t BoxIndex = 0;

    void members(engine::Members& m) { m("BoxIndex", BoxIndex); }
};

struct OpenBoxResponseData {
    std::vector<Resource> Resources;
    bool UseMultiplier = false;

    void members(engine::Members& m) { m("Resources", Resources)("UseMultiplier", UseMultiplier); }
};
using OpenBoxResponse = Response<OpenBoxResponseData>;

namespace calls {
inline constexpr ServerCall<MiniGameCurrentResponse> getMiniGame{"getMiniGame"};
inline constexpr ServerCall<MiniGameResponse> postMiniGame{"postMiniGame", "POST"};
// Answers with a whole MiniGameResponseData, as postMiniGame does, and not just with the figures
// that changed.
inline constexpr ServerCall<MiniGameResponse> postMiniGameNextLevel{"postMiniGameNextLevel", "POST"};
inline constexpr ServerCall<MiniGameStatsResponse> getMiniGameStats{"getMiniGameStats"};
inline constexpr ServerCall<PickABoxResponse> getPickABox{"getPickABox"};
// Sends its figures as a record, the second template argument, where the other calls here have
// none.
inline constexpr ServerCall<OpenBoxResponse, OpenBoxRequestData> postPickABox{"postPickABox", "POST"};
inline constexpr ServerCall<MiniGameProgressResponse> getMiniGameProgress{"getMiniGameProgress"};
}  // namespace calls

}  // namespace pyxa
