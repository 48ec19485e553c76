#pragma once
#include "app/api/records/MiniGame.h"
#include "engine/base/Random.h"
#include "slots/services/IMiniGameData.h"

namespace pyxa {

// The tokens that open the next boxes. Some games leave one on the reels: it is reported with the game, the player sees
// it when the reels have stopped, and the server counts it as it books the game. So nobody ever counts twice.
class MiniGameModel : public IMiniGameModel {
public:
    explicit MiniGameModel(MiniGameResponseData game);

    const MiniGameResponseData& game() const { return _game; }
    std::int32_t progress() const { return _booked + _onTheWay - (_isOnReels ? 1 : 0); }  // as the player has seen it
    bool isClaimState() const { return progress() >= _game.Target; }

    const SpinOdd* oddsOf(std::int64_t bet) const;        // the first that hold the bet; none: it has no chance
    void beginGame(std::int64_t bet);                     // draws whether it leaves a token
    bool takeToken();                                     // false: there is none, or it was taken
    void onBooked(bool hadToken, std::int32_t progress);  // by the server
    void setAllProgress(std::int32_t progress);           // there are no games that it doesn't know

    bool isEligible(std::int64_t bet) const override;
    bool countsToken() const { return _countsToken; }  // the game that was drawn last has one that isn't too many
    bool lastWatermarkState() const override { return _hasToken; }
    bool isServerClaimState() const override { return _booked + _onTheWay >= _game.Target; }
    void increaseServerProgress() override;

private:
    void countRounds();

    MiniGameResponseData _game;
    engine::Random _random;
    std::int32_t _booked = 0, _onTheWay = 0;
    bool _hasToken = false;  // the game that was drawn last
    bool _countsToken = false;
    bool _isOnReels = false;  // not taken yet
    bool _isFull = false;     // the counter, and the round is counted
};

}  // namespace pyxa
