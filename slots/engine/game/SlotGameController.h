#pragma once
#include "core/audio/AudioHandler.h"
#include "core/injection/Inject.h"
#include "engine/base/Random.h"
#include "engine/base/Sound.h"
#include "slots/engine/evaluation/EvaluationController.h"
#include "slots/engine/win/WinControllerDefault.h"
#include "slots/services/ISlotGame.h"
#include "slots/services/ISlotGameResult.h"

namespace Pyxa::Slot {
class CabinetController;
class StandardFrontPanelController;
}  // namespace Pyxa::Slot

namespace Kelvra::Zimbre {
class IMusicService;
class ISoundService;
class ScreenPositionsModel;
}  // namespace Kelvra::Zimbre

namespace Kelvra::Pyxa {
class IMCSubsystem;
class ISlotGameDelegate;
class ISlotServiceCommon;
struct SlotGameEnteredSignal;
struct SlotGameEnterStartArgs;
struct SlotGameStateChangedSignal;
}  // namespace Kelvra::Pyxa

namespace Kelvra::Pyxa::Slots {

using ::Pyxa::Slot::CabinetController;
using ::Pyxa::Slot::StandardFrontPanelController;

PYXA_ENUM(GamePhase, std::int32_t, Idle, Evaluate, Spinning, Win, PostWin, WinSkipping);

// Plays one game at a time on a machine's reels, from the press of the spin button to the win that is paid. Every spin
// is evaluated before a reel moves; then the reels turn to the stops, the wins are shown, and all that repeats for each
// free spin. A machine derives its own controller and overrides the steps in which it shows something of its own:
//
//     handleGameBegin
//       HandleRoundBegin, HandleSpinBegin, [the reels spin], handleSpinEnd, HandleSpinWin, handlePostWinAnimation,
//       HandleRoundEnd      for each spin of the game, whose result is CurrentEvaluationData()
//     HandleGameEnd
//
// The bet is taken once and the win paid once, whatever happens: if a step fails or the player leaves, the game is
// played to its end out of sight.
class SlotGameController : public Component, public Injectable {
public:
    // What the machine's template sets.
    Ref<SlotReelsGroupController> ReelsGroupDefault;
    Ref<WinControllerDefault> WinController;
    std::vector<Sound> SoundsReelSpin{"reel_spin"};  // one of them for each spin, never the same twice in a row
    Sound SoundReelStop;                             // open: one for each reel, "reel_stop_1" and so on
    Sound MusicBaseGame;
    struct WinSound {
        Sound sound;
        double factor;           // of the bet that the reels must have won
        bool orJustThat = true;  // or won exactly
    };
    std::vector<WinSound> SoundsWin;  // the first that fits is played

    explicit SlotGameController(std::unique_ptr<EvaluationController> evaluation);
    ~SlotGameController() override;

    // A visit: initialize, Activate, any number of games, Deactivate.
    std::shared_ptr<Operation<>> initialize(std::string slotId, CabinetController& cabinet,
                                            StandardFrontPanelController& frontPanel);
    virtual std::shared_ptr<Operation<>> LoadInitialData() { return nullptr; }  // none: there is nothing to wait for
    virtual void Activate();
    virtual void Deactivate();

    // The spin button: starts a game, stops the reels or cuts the wins short, as the state has it.
    void Spin(bool isAutoSpin);
    virtual void Stop();  // the reels, as soon as they may

    GamePhase State() const { return _state; }
    bool IsBusy() const { return _game.isRunning(); }  // also while a game is only just beginning
    bool IsBonusGame() const { return _isBonusGame; }
    bool IsBetLocked = false;  // by machines whose reels hold something between games
    bool IsInteractionLocked() const { return _isInteractionLocked; }
    virtual bool CanStopSpin() const { return true; }
    virtual bool CanSpinByClickingOnReels() const { return true; }
    Event<std::int64_t, std::int64_t> OnBetChanged;  // old and new bet

    EvaluationController& Evaluation() const { return *_evaluation; }
    std::vector<std::string> FeatureCheats;  // that testers may ask the machine for
    void setReelGaffingEnabled(bool enabled);
    std::vector<ProgressiveInfo> SlotProgressives;

    // What a game was besides its first spin: "free_games", or several such names joined.
    static std::string GetBonusGameName(const EvaluationController::Results& spins);

    void onDisable() override { leaveGame(); }
    void members(Members& m) override;

protected:
    // The result of the spin that is played or shown. Between games there is none.
    SlotEvaluationData* CurrentEvaluationData() const { return _spin.get(); }
    bool IsActivated() const { return _isActivated; }
    std::int64_t CurrentEvaluationBet() const { return _bet; }  // the bet that this game has taken
    void SetState(GamePhase state);
    // Whether the spin belongs to a bonus game or starts one. Bets can't be changed until that is over.
    virtual bool IsBonusSpin() const { return _spin->HasNext; }

    // The steps of a game.
    virtual Routine HandleInitialization() { co_return; }
    virtual Routine handleGameBegin() { co_return; }
    virtual Routine HandleRoundBegin() { co_return; }
    virtual Routine HandleSpinBegin();
    virtual Routine handleSpinEnd();
    virtual Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin);
    virtual Routine handlePostWinAnimation() { co_return; }
    virtual Routine HandleRoundEnd() { co_return; }
    virtual Routine HandleGameEnd(ISlotGameResult&) { co_return; }
    // Instead of what would have followed: a step has failed, or the player has left. Nothing of the game may remain.
    virtual void HandleGameBrokenOff() { StopSpinSound(); }
    virtual std::int64_t GetWagerMultiplierForEvaluation(int) { return FrontPanelBet(); }
    virtual std::shared_ptr<ISlotGameResult> CreateAndPopulateGameResult();
    virtual void onWagerChanged(std::int64_t, std::int64_t) {}

    // While the reels turn.
    virtual void OnReelsSpinBegin() {}
    virtual void OnReelsSpinComplete() {}
    virtual void OnReelSpinStart(SlotReelController&) {}
    virtual void OnReelSpinning(SlotReelController&) {}
    virtual void onReelSpinStop(SlotReelController& reel) { PlayReelStopSound(reel); }
    virtual void onAnticipationStart(SlotReelController&) {}
    virtual void onAnticipationFinish(SlotReelController&) {}
    virtual void OnGaffingStart();

    // Wins.
    Routine playWinAnimation(const Combo& combo);
    virtual Routine playWinAnimations(std::vector<WinData> wins);
    virtual std::vector<WinData> createWinDataList(std::span<const Combo> combos);
    virtual bool DetermineShowLineIsNeeded(const Combo& combo) {
        return combo.Line && combo.Line->Cells.size() > 1 && !combo.Line->Name.starts_with("FIELD");
    }
    virtual void onPlayWinLineBefore(const WinData&) {}
    virtual void onPlayWinLineAfter(const WinData&) {}
    virtual Routine SkipWin();
    virtual Routine ResetWinController();
    void bangFrontPanelMeter(std::int64_t from, std::int64_t to);
    void bangFrontPanelMeter(std::int64_t add);  // on top of what it shows

    // Sounds.
    virtual void PlaySpinSound();
    virtual void StopSpinSound();
    virtual void PlayReelStopSound(SlotReelController& reel);
    virtual AudioHandler PlaySlotMusic();
    virtual void StopSlotMusic();
    virtual AudioHandler PlayWinSound();
    AudioHandler PlayWinSound(double factor);
    void stopWinSound();

    // Some machines have more than one group of reels, of which one is in play.
    void AddReelGroupController(SlotReelsGroupController& group);
    void activateReelGroupController(int id, bool isAutoSwitch = true);
    void SwitchReels(class CanvasGroup& fadeIn, CanvasGroup& fadeOut, float duration);

    std::int64_t FrontPanelBet() const;

    std::string SlotId;
    StandardFrontPanelController* FrontPanel = nullptr;
    CabinetController* Cabinet = nullptr;
    Ref<SlotReelsGroupController> CurrentReelsGroupController;
    SlotPlayParams PlayParams;

    Inject<ISoundService> SoundService{this};
    Inject<IMusicService> MusicService{this};
    Inject<ISlotServiceCommon> SlotServiceCommon{this};

private:
    Routine InitializeInternal(std::shared_ptr<Operation<>> operation);
    Routine PlayAsync();
    Routine PlayRounds();
    void evaluateRound();
    void endGame(std::shared_ptr<ISlotGameResult> result);
    void breakOff();
    void leaveGame();
    void rest();
    void onSlotGameEntered(const SlotGameEnterStartArgs&);
    void listenToReels(bool listen);
    void reelHasStopped(SlotReelController& reel);
    void OnWagerChanged_Internal(std::int64_t oldWager, std::int64_t newWager);
    void UpdateGaffingData();
    void RewriteRandomReelPosition();

    std::unique_ptr<EvaluationController> _evaluation;
    std::map<int, Ref<SlotReelsGroupController>> _reelGroupControllers;
    GamePhase _state = GamePhase::Idle;
    std::shared_ptr<SlotEvaluationData> _spin;
    std::int64_t _bet = 0;
    bool _isBetTaken = false;  // and the game's win not yet paid
    bool _isActivated = false;
    bool _isBonusGame = false;
    bool _isInteractionLocked = false;
    RoutineHandle _game;
    Random _random;  // for the show alone
    std::size_t _lastSpinSound = 0;
    AudioHandler _spinSound, _winSound;

    Inject<ISlotGameDelegate> _delegate{this, InjectionObligationType::Optional};
    Inject<ScreenPositionsModel> _screenPositions{this, InjectionObligationType::Optional};
    Inject<IMCSubsystem> _miniChallenges{this, InjectionObligationType::Optional};
    Inject<SlotGameStateChangedSignal> _stateChanged{this, InjectionObligationType::Optional};
    Inject<SlotGameEnteredSignal> _entered{this, InjectionObligationType::Optional};
};

}  // namespace Kelvra::Pyxa::Slots
