#pragma once
#include "app/api/records/Bingo.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/base/Event.h"

namespace pyxa {

struct LevelChangedArgs;
struct ReceivedBenefitArgs;
class Timer;

// What a ball has done.
struct BingoPlayResult {
    std::int32_t DroppedBall = 0;            // its number
    std::vector<std::int32_t> WinTemplates;  // the patterns that it has completed
};

// The player's bingo card. The casino deals it, fixes the order of the balls and says what they complete; this keeps
// what it knows of that, and sees to it that a card which is over brings its gift and the next one.
class BingoSubsystem : public Service {
public:
    Event<> OnGameExpired;

    bool isOpen() const;  // the player has reached its level
    bool isThere() const { return !_game.ID.empty(); }
    const BingoGameResponseData& currentGame() const { return _game; }
    bool isInProgress() const { return _game.State == "in_progress"; }
    bool isWon() const { return _game.State == "won"; }
    std::int32_t secondsLeft() const;

    std::shared_ptr<Operation<>> load();  // asks for the card, unless it is there
    std::shared_ptr<Operation<BingoPlayResult>> playBall();
    // Done when the gift is opened and the next card there.
    std::shared_ptr<Operation<>> endGame() { return endGame("bingo_win_" + std::to_string(_game.Level)); }

protected:
    void construct() override;

private:
    std::shared_ptr<Operation<>> endGame(std::string trigger);
    std::shared_ptr<Operation<>> fetch();
    bool take(const BingoGameResponseData& game);
    std::shared_ptr<Operation<BingoBallResponseData>> draw();
    BingoPlayResult count(const BingoBallResponseData& ball);
    std::shared_ptr<Operation<std::string>> deal();
    void report(const BingoPlayResult& ball);
    void report(std::int64_t code, std::string title, std::string failure);
    void onExpired();
    void onBenefit(const ReceivedBenefitArgs& args);
    void onLevelChanged(const LevelChangedArgs& level);
    void onPlayerReplaced();
    Routine begin();
    Routine open();

    Inject<class BenefitsSubsystem> _benefitsSubsystem{this};
    Inject<class ClaimFaults> _faults{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class IServerAPI> _api{this};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<class Rewards> _rewards{this};
    Inject<class TimersManager> _timersManager{this};
    Inject<struct BenefitReceivedSignal> _benefitReceivedSignal{this};
    Inject<struct LevelChangedSignal> _levelChangedSignal{this};
    Inject<struct PlayerReplacedSignal> _playerReplacedSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    BingoGameResponseData _game;
    std::shared_ptr<Timer> _timer;
    bool _isBusy = false;  // the casino is asked for something that changes the game
};

}  // namespace pyxa
