/*
 * Picks the bet for the open machine, takes it, and pays the win. beginGame keeps a record of the
 * game with the wager sender, changeGame replaces the outcome and the record while the game runs,
 * and endGame pays and posts it. They share _game, which is null between games, so endGame does
 * nothing when called then.
 */
#pragma once
#include "core/runtime/Service.h"
#include "slots/services/ISlotSubsystem.h"
#include "slots/services/PlayersBet.h"
#include "slots/services/SecureBets.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

struct CreditsChangeArgs;
struct CreditsChangedSignal;
struct GlobalBenefitsData;
class UISubsystem;
struct MiniChallengeTrackSignal;
struct OutOfCoinsSignal;
struct SpaceBarSignal;
struct SpaceBarSignalArgs;

enum class ChallengeType : std::int32_t;
class IAnalyticsProvider;
class IMiniChallengeSubsystem;
class LevelConfigSubsystem;
class PlayerResources;
class ResourceParametersModel;
class IStatsService;
class IWagerRequestsSender;
class OverrideBetsDataModel;
class WagerRecorder;

// Where machines meet the player's coins: a game takes its bet when it begins and pays its win when it ends, and all
// who count games hear of it.
class PyxaSlotSubsystem : public Service, public ISlotServiceCommon, public ISlotSubsystem, public ISlotGameDelegate {
public:
    ISlotGame* currentSlotGame() const override { return _currentSlotGame; }
    bool isInPlay() const override { return _game != nullptr; }
    const std::string& spinId() const override { return _spinId; }
    void activateSlot(ISlotGame& slotGame) override;
    void deactivateSlot(ISlotGame& slotGame) override;

    std::vector<std::int64_t> getBetsSteps(std::string_view slotId) const override;
    std::int64_t minWager() const override;
    std::int64_t maxWager() const override;
    std::int64_t getDefaultWager() const override;
    std::int64_t nextWager() const override;
    void proposeWager(std::int64_t wager) override;
    void chooseWager(std::int64_t wager) override { _bet->choose(wager); }
    // Takes the highest step within a tenth of the credits, or else the lowest step. With steps of
    // 10, 50 and 100, 700 credits give a limit of 70 and so a bet of 50. The steps must be
    // ascending. Returns 0 if no bet can be paid.
    std::int64_t lowerWager() override;
    bool isWagerLowered() const override { return _bet->isLowered(); }
    std::int64_t credits() const override;
    bool canWager(std::int64_t amount) const override;
    void insufficientFundsProcess() override;

    bool canAutoSpinNow() const override;
    bool isAutoSpinCanceled() const override { return _isAutospinCanceled; }
    void incAutospinLocker() override { _autospinLockers++; }
    // Stops at zero: at -1, the next lock would only bring the count back to 0 and hold nothing.
    void decAutospinLocker() override { _autospinLockers = std::max(0, _autospinLockers - 1); }
    void cancelAutospinMode() override { _isAutospinCanceled = true; }
    void startAutospinMode() override { _isAutospinCanceled = false; }

    void setBetsSteps(const std::vector<std::int64_t>& steps) override { _betsSteps = SecureBets(steps); }
    void updateCommonWagerMinValue(std::int64_t wager) override { _commonMinWager = wager; }
    void setSiteWideProgressives(std::vector<ProgressiveInfo> progressives) override;
    std::vector<ProgressiveInfo> getSiteWideProgressives() const override { return _siteWideProgressives; }

    // Ends a running game first, so its win is paid before the next bet is taken. Grading comes
    // before the recorder, which reads the graded result.
    void beginGame(std::shared_ptr<ISlotGameResult> game) override;
    void changeGame(std::shared_ptr<ISlotGameResult> game) override;
    // Empties _game before anything is paid or dispatched, so a listener that calls back in finds
    // no game and can't have it paid twice.
    void endGame() override;

    void pause() override { _isPlayerAway = true; }
    void resume() override { _isPlayerAway = false; }
    void dispose() override;

protected:
    void construct() override;

private:
    // Searches the steps by bisection, so they must be ascending. A gathered bet that is no step,
    // or is below the minimum, gives way to the usual one.
    std::int64_t betFor(const ISlotGame& machine, std::int64_t usual) const;
    // A rescue is strictly more than double: from 1000 credits, 2001 is one and 2000 isn't.
    void onCreditsChanged(const CreditsChangeArgs&);
    bool isAutoPlay() const { return _currentSlotGame && _currentSlotGame->isAutoPlay(); }
    Routine tellOutOfCoins();
    void takeBet(std::int64_t wager);
    void payWin(const ISlotGameResult& game);
    // Levels multiply wager plus surcharge: for 100 and 400, a level of 5 asks for a win of 2500.
    // Old marks are erased first, since changeGame grades again.
    void grade(ISlotGameResult& game) const;
    SlotWinTier determineTotalWinTier(std::int64_t wager, std::int64_t win) const;
    void track(ChallengeType type, std::int64_t value);
    void trackGameEnd(const ISlotGameResult& game);

    void onSlotGameEntered(const SlotGameEnterStartArgs& args) { _isEntered = true; }
    // While the key is held, the first event that finds the machine newly idle only notes this in
    // _wasIdle; a later one plays, once no autospin locker is left.
    void onSpaceBar(const SpaceBarSignalArgs& args);
    // Without a UI manager, which is optional, nothing covers the machine.
    bool isMachineCovered() const;

    Inject<PlayerResources> _playerResources{this};
    Inject<ResourceParametersModel> _resourceParameters{this};
    Inject<IStatsService> _statsService{this};
    Inject<LevelConfigSubsystem> _levelConfig{this};
    Inject<OverrideBetsDataModel> _overrideBets{this};
    Inject<PlayersBet> _bet{this};
    Inject<WagerRecorder> _recorder{this};
    Inject<IWagerRequestsSender> _wagers{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<UISubsystem> _uiManager{this, InjectionObligationType::Optional};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<IMiniChallengeSubsystem> _miniChallenge{this, InjectionObligationType::Optional};

    Inject<CreditsChangedSignal> _creditsChangedSignal{this};
    Inject<SlotGameBeginSignal> _slotGameBeginSignal{this};
    Inject<SlotGameEndSignal> _slotGameEndSignal{this};
    Inject<SlotGameEnteredSignal> _slotGameEnteredSignal{this};
    Inject<MiniChallengeTrackSignal> _miniChallengeTrackSignal{this};
    Inject<OutOfCoinsSignal> _outOfCoinsSignal{this};
    Inject<SpaceBarSignal> _spaceBarSignal{this};

    // Not owned: the machine has to outlive this pointer, as dispose still stops and unloads it
    // unless deactivateSlot has cleared it.
    ISlotGame* _currentSlotGame = nullptr;
    bool _isEntered = false;                 // the machine is open, no longer on its way in
    std::shared_ptr<ISlotGameResult> _game;  // none between games
    WagerRequestData _wager;                 // what the server will hear of it
    std::string _spinId;
    std::int64_t _commonMinWager = 0;
    SecureBets _betsSteps;
    std::vector<ProgressiveInfo> _siteWideProgressives;
    int _autospinLockers = 0;
    bool _isAutospinCanceled = false;
    bool _isPlayerAway = false;
    bool _isSpaceBarDown = false;
    bool _wasIdle = false;  // when the space bar was last heard
};

}  // namespace pyxa
