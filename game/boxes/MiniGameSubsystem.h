#pragma once
#include "app/session/ShellSignals.h"
#include "app/session/WagerClaimedSignal.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "game/boxes/MiniGameModel.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

class Timer;

// The mini-game that runs for some days: games leave tokens on the reels, and enough of them open gift boxes. It
// follows the machines, counts the tokens, and shows the boxes when there is something to pick. The server is asked
// which one runs when the player has arrived, until there is an answer.
class MiniGameSubsystem : public Service, public IMiniGameData {
public:
    Event<> OnStateChanged;  // another count, another bet, another level, or the end

    MiniGameModel* model() const override { return _model.get(); }
    std::int32_t secondsLeft() const;
    bool isExpired() const { return secondsLeft() <= 0; }
    bool isEligible() const;           // the player's bet takes part
    std::int64_t eligibleBet() const;  // the least that does, of those that can be made; 0: any
    bool isBetTooLow() const;          // a bet that takes no part may be too high, too

    bool isShown() const { return _showing.isRunning(); }
    void showGame(std::string triggerId);           // because the player has asked for it
    std::shared_ptr<Operation<>> startNextLevel();  // when all boxes are open; without one the game is over

protected:
    void construct() override;

private:
    void init();
    std::shared_ptr<Operation<>> load();
    std::shared_ptr<Operation<>> startNew(std::optional<MiniGameCurrentResponseData> former);
    std::shared_ptr<Operation<>> askForNextLevel();
    std::shared_ptr<Operation<>> reportLevel();
    Routine leaveBoxes();
    std::shared_ptr<Operation<>> begin(MiniGameResponseData game);
    void endGame();
    void onTimeUp();
    Routine renew();
    Routine offer(std::string triggerId);
    Routine remind();
    Routine show(std::string triggerId, bool isAsked);
    std::shared_ptr<Operation<>> update();

    void onMachineEntered(const SlotGameEnterStartArgs&);
    void onMoved(const WorldNavigationMoveArgs& place);
    void onBetChanged(const BetChangedArgs&) { OnStateChanged(); }
    void onGameBegin(const SlotGameBeginSignalArgs& game);
    void onGameStateChanged(const GameStateChangedArgs& machine);
    void onGameEnd(const SlotGamePlaySignalArgs&) { takeToken(); }
    void takeToken();
    void onWagerClaimed(const WagerClaimedArgs& wager);

    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class IServerAPI> _api{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<class IStatsService> _stats{this};
    Inject<class IWagerRequestsSender> _wagers{this};
    Inject<class MiniGamePickABox> _boxes{this};
    Inject<class TimersManager> _timersManager{this};
    Inject<class FirstSteps> _firstSteps{this, InjectionObligationType::Optional};
    Inject<BetChangedSignal> _betChangedSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<struct PlayerArrivedSignal> _playerArrivedSignal{this};
    Inject<PlayerReplacedSignal> _playerReplacedSignal{this};
    Inject<SlotGameBeginSignal> _slotGameBeginSignal{this};
    Inject<SlotGameEndSignal> _slotGameEndSignal{this};
    Inject<SlotGameEnteredSignal> _slotGameEnteredSignal{this};
    Inject<SlotGameStateChangedSignal> _slotGameStateChangedSignal{this};
    Inject<WagerClaimedSignal> _wagerClaimedSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::unique_ptr<MiniGameModel> _model;  // none while no mini-game runs
    std::shared_ptr<Timer> _timer;
    RoutineHandle _loading, _reminding, _showing, _leaving;
    std::shared_ptr<Operation<>> _nextLevel;
    std::string _place;  // as reports call where they are
};

}  // namespace pyxa
