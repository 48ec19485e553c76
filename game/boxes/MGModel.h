#pragma once
#include "app/api/records/MiniGame.h"
#include "engine/base/Random.h"
#include "slots/services/IMGData.h"

namespace Kelvra::Pyxa {

// The tokens that open the next boxes. Some games leave one on the reels: it is reported with the game, the player sees
// it when the reels have stopped, and the server counts it as it books the game. So nobody ever counts twice.
class MGModel : public IMGModel {
public:
    explicit MGModel(MGGameResponseData game);

    const MGGameResponseData& Game() const { return _game; }
    std::int32_t Progress() const { return _booked + _onTheWay - (_isOnReels ? 1 : 0); }  // as the player has seen it
    bool IsClaimState() const { return Progress() >= _game.Target; }

    const SpinOdd* OddsOf(std::int64_t bet) const;  // the first that hold the bet; none: it has no chance
    void BeginGame(std::int64_t bet);               // draws whether it leaves a token
    bool TakeToken();                               // false: there is none, or it was taken
    void OnBooked(bool hadToken, std::int32_t progress);           // by the server
    void SetAllProgress(std::int32_t progress);                    // there are no games that it doesn't know

    bool IsEligible(std::int64_t bet) const override;
    bool CountsToken() const { return _countsToken; }  // the game that was drawn last has one that isn't too many
    bool LastWatermarkState() const override { return _hasToken; }
    bool IsServerClaimState() const override { return _booked + _onTheWay >= _game.Target; }
    void IncreaseServerProgress() override;

private:
    void countRounds();

    MGGameResponseData _game;
    engine::Random _random;
    std::int32_t _booked = 0, _onTheWay = 0;
    bool _hasToken = false;   // the game that was drawn last
    bool _countsToken = false;
    bool _isOnReels = false;  // not taken yet
    bool _isFull = false;     // the counter, and the round is counted
};

}  // namespace Kelvra::Pyxa
