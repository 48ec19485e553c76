#pragma once
#include "core/audio/AudioHandler.h"
#include "core/injection/Inject.h"
#include "engine/base/Sound.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/engine/rules/BetLevels.h"
#include "slots/engine/win/WinControllerDefault.h"
#include "slots/services/ISlotGame.h"
#include "slots/services/ISlotGameResult.h"

namespace pyxa {

class CabinetController;
class IMiniChallengeSubsystem;
class ScalingProgressivesSubsystem;
class ISlotGameDelegate;
class ISlotProgressService;
class ISlotServiceCommon;
class ISoundService;
class IStatsService;
class IWagerRequestsSender;
class MachineLamps;
class MachineMusic;
class ProgressiveJackpotController;
class ReelLanding;
class ScreenPositionsModel;
class Show;
struct SlotGameEnterStartArgs;
struct SlotGameEnteredSignal;
struct SlotGameStateChangedSignal;
class StandardFrontPanelController;
class WinPopUp;
struct WagerClaimedSignal;

PYXA_ENUM(GamePhase, std::int32_t, Idle, Evaluate, Spinning, Win, PostWin, WinSkipping);

// Plays one game at a time on a machine's reels, from the press of the spin button to the win that is paid. The rules
// decide the whole game before a reel moves; this turns the reels, shows the wins on lines, and gives the shows of the
// machine's parts their turns.
//
// The bet is taken once and the win paid once, whatever happens: if a show fails or the player leaves, the game is paid
// as it was decided.
class SlotGameController : public Component, public Injectable {
private:
    const MachineEntry& _machine;
    BetLevels _levels;
    Rules* _rules;

public:
    explicit SlotGameController(const MachineEntry& machine);
    ~SlotGameController() override;

    // What the machine's dress sets.
    const SlotThinConfigAsset Look;
    Ref<SlotReelsGroupController> BaseReels;
    Ref<WinControllerDefault> WinController;
    Ref<ReelLanding> Landing;
    Ref<MachineLamps> Lights;
    Ref<MachineMusic> Music;
    Ref<WinPopUp> PopUp;

    // A visit: initialize, Activate, any number of games, Deactivate.
    std::shared_ptr<Operation<>> initialize(CabinetController& cabinet, StandardFrontPanelController& frontPanel);
    void activate();
    void deactivate();

    // The spin button: starts a game, stops the reels or cuts the wins short, as the state has it.
    void pressSpin(bool isAutoSpin);
    void stop();  // the reels, as soon as they may
    // A game that costs so much besides its bet, since its feature is bought. False if it can't begin. As long as the
    // player thinks it over, the machine takes no other input: neither bet nor price change.
    bool buyGame(std::int64_t surcharge);
    bool canPay(std::int64_t price) const;
    std::int64_t credits() const;  // that the player has
    void lockInteraction(bool isLocked) { _isInteractionLocked = isLocked; }

    GamePhase state() const { return _state; }
    bool isBusy() const { return _playing.isRunning(); }  // also while a game is only just beginning
    bool isBonusGame() const { return _isBonusGame; }
    bool isCollecting() const { return _isCollecting; }  // what the spin has brought is still on its way
    bool isBetLocked() const { return rules().isBetLocked(); }
    std::optional<std::int64_t> lockedBet() { return _levels.lockedBet(); }  // of an earlier visit, too
    std::optional<std::int64_t> gatheredBet() { return _levels.gatheredBet(); }
    const Rules& rulesOf(std::int64_t bet) { return _levels.rulesOf(bet); }  // also while a game at another is shown
    bool isInteractionLocked() const { return _isInteractionLocked; }
    Event<std::int64_t, std::int64_t> OnBetChanged;  // old and new bet
    Event<> OnSceneHurried;                          // SPIN was pressed during a great scene, see Show::play

    void setReelGaffingEnabled(bool enabled);
    std::vector<std::string> cheats() const;  // "Wheel: 200", of all parts
    void cheat(std::string_view text);
    bool setVariant(int variant);

    void onDisable() override { leaveGame(); }

    // For the shows: ------------------------------------------------------------------------------------------------

    template <class T, class... Arguments>
    T& addShow(Arguments&&... arguments) {
        T& show = object().addChild("Show").template add<T>(*this, std::forward<Arguments>(arguments)...);
        _shows.emplace_back(show);
        return show;
    }

    Rules& rules() const { return *_rules; }
    const Spin& spin() const { return *rules().game()[_at]; }  // that is shown
    const Spin* nextSpin() const { return spin().HasNext ? &*rules().game()[_at + 1] : nullptr; }
    void answer(int option);  // to what a part asks; the rest of the game may be another one then
    std::int64_t bet() const { return _bet; }
    // While shows refresh: the player has chosen another one, and shouldn't raise it for what was only of the last
    // game.
    bool hasNewBet() const { return _hasNewBet; }
    CabinetController& cabinet() const { return *_cabinet; }
    SlotReelsGroupController& reels() const { return *_reels; }  // that are in play
    void showReels(SlotReelsGroupController& reels);             // in place of those; the others are switched off

    AudioHandler play(const Sound& sound, bool loop = false) const;

    // Counts coins up on the win meter. What no show has counted by the end of a spin is counted then.
    void count(std::int64_t coins);
    std::int64_t counted() const { return _counted; }
    const SceneObject& winMeter() const;  // where it stands

    // Whether the player has cut the wins short; a pause is none then.
    bool isHurried() const { return _state == GamePhase::WinSkipping; }
    bool isAutoSpin() const;  // also between its games
    Routine pause(double duration);

    // Those of the machine's own jackpots; as long as somebody holds them, the server is asked.
    std::unique_ptr<ProgressiveJackpotController> jackpotMeters() const;

    Routine showWin(const Combo& combo) { return showWins({&combo}); }  // its symbols, and its line
    Routine showWins(std::vector<const Combo*> wins);                   // of several, all at once
    Routine showTrigger(const Combo* trigger, Sound fanfare);  // what has won a feature, if anything in sight has
    Routine clearWins();
    Routine tellHidden(const Combo& win);  // one that was hidden, before its show counts it

private:
    Routine load(std::shared_ptr<Operation<>> operation);
    void refresh();
    void obeyTesters();
    Routine playGame();
    Routine playGameSafely();
    Routine playSpin();
    Routine showLineWins();
    Sound ownTune() const;
    Routine awaitMeter();
    void lightWins(std::span<const Combo> wins);
    Routine changeModes();
    void finishSpin();
    Routine endGame();
    void breakOff();
    void leaveGame();
    void becomeIdle();

    std::vector<ReelStop> stops() const;
    bool isHeldBack(std::size_t reel) const;
    void showStrips();
    void land(SlotReelController& reel);

    std::vector<WinData> winsOf(std::span<const Combo> combos) const;
    std::shared_ptr<ISlotGameResult> result();
    Routine skipWin();
    void setState(GamePhase state);
    void onWagerChanged(std::int64_t oldWager, std::int64_t newWager);
    void onSlotGameEntered(const SlotGameEnterStartArgs&);
    void listen(SlotReelsGroupController& reels, bool isListening);
    void onReelsComplete();
    void onGaffingStart();
    void onGaffingUpdated();
    std::string slotId() const;

    std::vector<Ref<Show>> _shows;
    Ref<SlotReelsGroupController> _reels;
    StandardFrontPanelController* _frontPanel = nullptr;
    CabinetController* _cabinet = nullptr;
    SlotPlayParams _params;

    RoutineHandle _playing;
    GamePhase _state = GamePhase::Idle;
    std::size_t _at = 0;  // the spin of the game that is shown
    std::int64_t _bet = 0;
    std::int64_t _counted = 0;
    std::int64_t _won = 0;  // up to this spin
    bool _hasNewBet = false;
    bool _isBetTaken = false;  // and the game's win not yet paid
    std::int64_t _surcharge = 0;
    std::vector<std::string> _wanted;             // by testers, from the next game on
    std::map<const Rules*, std::size_t> _obeyed;  // so many of these, by the rules of each bet
    bool _isActivated = false;
    bool _isBonusGame = false;
    bool _isCollecting = false;
    bool _isInteractionLocked = false;
    bool _isProgressLoaded = false;
    std::vector<std::size_t> _entered;  // the numbers of the modes that have been announced
    Random _random;                     // for the show alone

    Inject<ISoundService> _sounds{this};
    Inject<ISlotServiceCommon> _common{this};
    Inject<ISlotProgressService> _progress{this};
    Inject<IStatsService> _stats{this};
    Inject<ISlotGameDelegate> _delegate{this, InjectionObligationType::Optional};
    Inject<ScreenPositionsModel> _screenPositions{this, InjectionObligationType::Optional};
    Inject<IMiniChallengeSubsystem> _miniChallenges{this, InjectionObligationType::Optional};
    Inject<ScalingProgressivesSubsystem> _jackpots{this, InjectionObligationType::Optional};
    Inject<IWagerRequestsSender> _games{this, InjectionObligationType::Optional};
    Inject<WagerClaimedSignal> _wagerClaimed{this, InjectionObligationType::Optional};
    Inject<SlotGameStateChangedSignal> _stateChanged{this, InjectionObligationType::Optional};
    Inject<SlotGameEnteredSignal> _enteredSignal{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
