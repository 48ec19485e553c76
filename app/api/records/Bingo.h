#pragma once
#include "app/api/records/Resources.h"

namespace pyxa {

// A card has five columns of five cells, which are counted down the columns.
struct BingoGameResponseData {
    static constexpr std::int32_t FREE_CELL = 12;

    std::string Name;
    std::vector<std::int32_t> CardNumbers;  // without the free cell in the middle
    std::int32_t Version = 0;
    std::int32_t Step = 0;                    // balls drawn
    std::vector<std::int32_t> BallsSequence;  // all that will be drawn
    std::int32_t Level = 0;
    std::int32_t NextLevel = 0;              // once this card is won
    std::vector<std::int32_t> WinTemplates;  // patterns to complete: one bit for each of the 25 cells
    std::string Gift;                        // for whoever completes one
    std::string State;                       // "in_progress", "won" or "expired"
    std::int64_t ExpiredAt = 0;
    std::int64_t CurrentTime = 0;
    std::vector<std::int32_t> MatchedTemplatesID;  // indices of the completed patterns
    std::string ID;

    // Where a number stands, by its place among CardNumbers.
    static std::int32_t cellOf(std::size_t number) {
        return static_cast<std::int32_t>(number) + (number < FREE_CELL ? 0 : 1);
    }
    std::int32_t coveredCells() const;  // a bit for each, as in a pattern

    void members(engine::Members& m) {
        m("Name", Name)("CardNumbers", CardNumbers)("Version", Version)("Step", Step)("BallsSequence", BallsSequence);
        m("Level", Level)("NextLevel", NextLevel)("WinTemplates", WinTemplates)("Gift", Gift)("State", State);
        m("ExpiredAt", ExpiredAt)("CurrentTime", CurrentTime)("MatchedTemplatesID", MatchedTemplatesID)("ID", ID);
    }
};
using GetBingoGameResponse = Response<BingoGameResponseData>;

struct BingoBallResponseData {
    std::int32_t Step = 0;
    std::vector<std::int32_t> MatchedTemplatesID;

    void members(engine::Members& m) { m("Step", Step)("MatchedTemplatesID", MatchedTemplatesID); }
};
using BingoBallResponse = Response<BingoBallResponseData>;

struct EndBingoGameResponseData {
    BingoGameResponseData NextGame;
    std::vector<Resource> ResourcesDelta;

    void members(engine::Members& m) { m("NextGame", NextGame)("ResourcesDelta", ResourcesDelta); }
};
using EndBingoGameResponse = Response<EndBingoGameResponseData>;

namespace calls {
inline constexpr ServerCall<GetBingoGameResponse> getBingoGame{"getBingoGame"};
inline constexpr ServerCall<EndBingoGameResponse> postBingoGame{"postBingoGame", "POST"};
inline constexpr ServerCall<BingoBallResponse> postBingoBall{"postBingoBall", "POST"};
inline constexpr ServerCall<BingoBallResponse> getBingoBall{"getBingoBall"};
}  // namespace calls

}  // namespace pyxa
