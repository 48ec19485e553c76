#include "slots/engine/game/SlotGameController.h"

#include "core/audio/IMusicService.h"
#include "core/audio/ISoundService.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/utility/MathUtil.h"
#include "engine/base/ClassName.h"
#include "engine/base/Console.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "slots/cabinet/StandardFrontPanelController.h"
#include "slots/services/IMCSubsystem.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/SlotSignals.h"

namespace Kelvra::Pyxa::Slots {
namespace {

constexpr int longestGame = 10'000;  // spins that a game played out of sight may take

SlotGameState sharedState(GamePhase state, bool isBonusGame) {
    switch (state) {
        case GamePhase::Idle:
            return SlotGameState::Idle;
        case GamePhase::Evaluate:
            return SlotGameState::Evaluate;
        case GamePhase::Spinning:
            return isBonusGame ? SlotGameState::Bonus : SlotGameState::BaseGame;
        default:
            return SlotGameState::Win;
    }
}

// For what has to be tried whatever else fails.
template <class Step>
void attempt(std::string_view what, const Step& step) {
    try {
        step();
    } catch (...) {
        console::writeCurrentException(what);
    }
}

}  // namespace

SlotGameController::SlotGameController(std::unique_ptr<EvaluationController> evaluation)
    : _evaluation(std::move(evaluation)) {}

SlotGameController::~SlotGameController() = default;

void SlotGameController::members(Members& m) {
    m("ReelsGroupDefault", ReelsGroupDefault)("WinController", WinController)("SoundReelStop", SoundReelStop);
    m("MusicBaseGame", MusicBaseGame);
}

std::shared_ptr<Operation<>> SlotGameController::initialize(std::string slotId, CabinetController& cabinet,
                                                            StandardFrontPanelController& frontPanel) {
    SlotId = std::move(slotId);
    Cabinet = &cabinet;
    FrontPanel = &frontPanel;
    _isInteractionLocked = _entered.get();
    if (_entered) _entered->addOnce<&SlotGameController::onSlotGameEntered>(*this);
    _bet = FrontPanelBet();
    ReelsGroupDefault->initialize(*_evaluation->mathConfig().context().Reels);
    ReelsGroupDefault->showDefaultReelStops();
    AddReelGroupController(*ReelsGroupDefault);
    activateReelGroupController(ReelsGroupDefault->Id);
    ReelsGroupDefault->onReelsSpinComplete.add<&SlotGameController::RewriteRandomReelPosition>(*this);
    RewriteRandomReelPosition();
    WinController->onPlayWinLineBefore.add<&SlotGameController::onPlayWinLineBefore>(*this);
    WinController->onPlayWinLineAfter.add<&SlotGameController::onPlayWinLineAfter>(*this);
    auto operation = std::make_shared<Operation<>>();
    start(InitializeInternal(operation));
    return operation;
}

Routine SlotGameController::InitializeInternal(std::shared_ptr<Operation<>> operation) {
    try {
        co_await HandleInitialization();
    } catch (const std::exception& error) {
        operation->SetError(error.what());
    }
    operation->finalize();
}

void SlotGameController::onSlotGameEntered(const SlotGameEnterStartArgs&) {
    _isInteractionLocked = false;
}

void SlotGameController::Activate() {
    _isActivated = true;
    ReelsGroupDefault->GaffingEnabled = true;
    OnWagerChanged_Internal(0, FrontPanelBet());
    FrontPanel->OnBetChanged.add<&SlotGameController::OnWagerChanged_Internal>(*this);
    PlaySlotMusic();
}

void SlotGameController::Deactivate() {
    leaveGame();
    _isActivated = false;
    ReelsGroupDefault->GaffingEnabled = false;
    StopSpinSound();
    stopWinSound();
    StopSlotMusic();
    FrontPanel->OnBetChanged.remove<&SlotGameController::OnWagerChanged_Internal>(*this);
}

void SlotGameController::leaveGame() {
    if (!IsBusy() && !_isBetTaken) return;
    _game.stop();
    breakOff();
    rest();
}

std::int64_t SlotGameController::FrontPanelBet() const {
    return FrontPanel->CurrentBetLevel();
}

void SlotGameController::OnWagerChanged_Internal(std::int64_t oldWager, std::int64_t newWager) {
    OnBetChanged(oldWager, newWager);
    onWagerChanged(oldWager, newWager);
}

void SlotGameController::SetState(GamePhase state) {
    if (state == _state) return;
    const SlotGameState before = sharedState(_state, _isBonusGame);
    _state = state;
    if (_stateChanged)
        _stateChanged->dispatch({SlotServiceCommon->CurrentSlotGame(), before, sharedState(state, _isBonusGame)});
}

void SlotGameController::Spin(bool isAutoSpin) {
    if (CurrentReelsGroupController->IsGaffing()) return;
    const bool wasAutoSpin = std::exchange(PlayParams.AutoSpin, isAutoSpin);
    PlayParams.IsMiniChallengeActive = _miniChallenges && _miniChallenges->IsMiniChallengeActive();
    if (!wasAutoSpin && _state != GamePhase::PostWin) stopWinSound();
    switch (_state) {
        case GamePhase::Idle:
            if (!IsBusy()) _game = start(PlayAsync());
            break;
        case GamePhase::Spinning:
            if (!wasAutoSpin && CanStopSpin()) Stop();
            break;
        case GamePhase::Win:
            if (!wasAutoSpin) start(SkipWin());
            break;
        default:
            break;
    }
}

void SlotGameController::Stop() {
    if (CurrentReelsGroupController) CurrentReelsGroupController->forceStop();
    FrontPanel->stopWinMeterBang();
}

Routine SlotGameController::PlayAsync() {
    bool hasFailed = false;
    try {
        co_await PlayRounds();
    } catch (...) {
        console::writeCurrentException("A game on " + SlotId + " failed");
        hasFailed = true;
    }
    if (hasFailed) {
        breakOff();
        co_await present(*this, "ResetWinController", ResetWinController());
    }
    rest();
}

void SlotGameController::rest() {
    _isBonusGame = false;
    _spin = nullptr;
    ReelsGroupDefault->GaffingEnabled = true;
    SetState(GamePhase::Idle);
}

Routine SlotGameController::PlayRounds() {
    FrontPanel->setWinMeter(0);
    _evaluation->startEvaluation();
    co_await ResetWinController();  // the last game's wins may still be shown
    _bet = FrontPanelBet();
    co_await handleGameBegin();

    _isBonusGame = IsBetLocked;  // what the reels hold belongs to a bonus
    std::int64_t accumulatedWin = 0;
    bool hasNext = true;
    while (hasNext) {
        SetState(GamePhase::Evaluate);
        ReelsGroupDefault->GaffingEnabled = false;
        PlayParams.SkipHighlightingWin = false;
        evaluateRound();
        if (!std::exchange(_isBetTaken, true) && _delegate)
            _delegate->beginGame(SlotGameController::CreateAndPopulateGameResult());
        SetState(GamePhase::Spinning);
        co_await HandleRoundBegin();
        if (_delegate) _delegate->beginSpin({_spin->Wager, _spin->TotalWin()});
        co_await HandleSpinBegin();
        co_await CurrentReelsGroupController->spin(_spin->ReelsData());
        co_await handleSpinEnd();
        if (_delegate) _delegate->endSpin({_spin->Wager, _spin->TotalWin()});

        SetState(GamePhase::Win);
        _isBonusGame = _isBonusGame || IsBonusSpin();
        co_await HandleSpinWin(accumulatedWin);
        hasNext = _spin->HasNext;
        if (_state == GamePhase::WinSkipping || hasNext) PlayParams.SkipHighlightingWin = true;
        SetState(GamePhase::PostWin);
        co_await handlePostWinAnimation();
        if (FrontPanel->IsBanging()) co_await until([this] { return !FrontPanel->IsBanging(); });
        if (hasNext) co_await ResetWinController();
        co_await HandleRoundEnd();
        accumulatedWin += _spin->TotalWin();
    }

    auto result = CreateAndPopulateGameResult();
    co_await HandleGameEnd(*result);
    if (std::exchange(_isBetTaken, false)) endGame(result);
    if (FrontPanel->IsBanging()) co_await until([this] { return !FrontPanel->IsBanging(); });
    const bool highlights =
        _spin->TotalWin() >= 1 && !_isBonusGame && !PlayParams.SkipHighlightingWin && !PlayParams.AutoSpin;
    auto wins = highlights ? createWinDataList(_spin->ReelsCombos()) : std::vector<WinData>();
    if (wins.empty()) {
        co_await ResetWinController();
    } else {
        WinController->playWinLinesOneByOne(std::move(wins), PlayParams);
    }
}

void SlotGameController::evaluateRound() {
    const int index = static_cast<int>(_evaluation->getCurrentEvaluationResults().size());
    _spin = _evaluation->doEvaluation(GetWagerMultiplierForEvaluation(index));
}

// What came after the first spin has only been decided since.
void SlotGameController::endGame(std::shared_ptr<ISlotGameResult> result) {
    if (!_delegate) return;
    _delegate->changeGame(std::move(result));
    _delegate->endGame();
}

// Plays a game that can't be shown any more to its end, pays it and clears the screen.
void SlotGameController::breakOff() {
    if (std::exchange(_isBetTaken, false)) {
        attempt("The rest of a game can't be decided", [&] {
            for (int i = 0; i < longestGame && (!_spin || _spin->HasNext); i++) evaluateRound();
        });
        auto result = SlotGameController::CreateAndPopulateGameResult();
        attempt("A machine can't describe its game", [&] { result = CreateAndPopulateGameResult(); });
        FrontPanel->setWinMeter(result->TotalWin);
        endGame(result);
    }
    attempt("The remains of a game can't be cleared away", [&] { HandleGameBrokenOff(); });
    attempt("Somebody fails at the end of a game", [&] { SetState(GamePhase::Idle); });
}

Routine SlotGameController::SkipWin() {
    if (_state == GamePhase::WinSkipping) co_return;
    SetState(GamePhase::WinSkipping);
    co_await ResetWinController();
    co_await WinController->stop();
    FrontPanel->stopWinMeterBang();
}

Routine SlotGameController::ResetWinController() {
    CurrentReelsGroupController->resetReelsBackgroundColor();
    co_await WinController->reset();
}

Routine SlotGameController::HandleSpinBegin() {
    PlaySpinSound();
    co_return;
}

Routine SlotGameController::handleSpinEnd() {
    StopSpinSound();
    co_return;
}

Routine SlotGameController::HandleSpinWin(std::int64_t previouslyAccumulatedWin) {
    const std::int64_t win = _spin->getReelsCombosTotalWin();
    if (win == 0) co_return;
    _winSound = PlayWinSound();
    bangFrontPanelMeter(previouslyAccumulatedWin, previouslyAccumulatedWin + win);
    CurrentReelsGroupController->darkenReelsBackground();
    if (auto wins = createWinDataList(_spin->ReelsCombos()); !wins.empty()) co_await playWinAnimations(std::move(wins));
}

Routine SlotGameController::playWinAnimation(const Combo& combo) {
    return playWinAnimations({WinData::of(combo, DetermineShowLineIsNeeded(combo))});
}

Routine SlotGameController::playWinAnimations(std::vector<WinData> wins) {
    auto playing = WinController->playWinLines(wins);
    co_await playing;
}

// The highest win first. Combinations that pay nothing only trigger features.
std::vector<WinData> SlotGameController::createWinDataList(std::span<const Combo> combos) {
    std::vector<const Combo*> paid;
    for (const Combo& combo : combos) {
        if (!Zimbre::MathUtil::NearEqual(combo.Factor, 0)) paid.push_back(&combo);
    }
    std::ranges::stable_sort(paid, std::greater(), &Combo::Factor);
    std::vector<WinData> wins;
    for (const Combo* combo : paid) wins.push_back(WinData::of(*combo, DetermineShowLineIsNeeded(*combo)));
    return wins;
}

void SlotGameController::bangFrontPanelMeter(std::int64_t from, std::int64_t to) {
    constexpr float duration = 1;
    FrontPanel->bangMeter(from, to, duration);
}

void SlotGameController::bangFrontPanelMeter(std::int64_t add) {
    FrontPanel->stopWinMeterBang();
    const std::int64_t shown = FrontPanel->WinMeterValue();
    bangFrontPanelMeter(shown, shown + add);
}

std::shared_ptr<ISlotGameResult> SlotGameController::CreateAndPopulateGameResult() {
    auto result = std::make_shared<ISlotGameResult>();
    result->Game = SlotId;
    result->Wager = _bet;
    for (const auto& spin : _evaluation->getCurrentEvaluationResults()) {
        result->TotalWin += spin->TotalWin();
        result->IsScriptedSpin = result->IsScriptedSpin || spin->ScriptedSessionGame;
    }
    result->BonusGameType = GetBonusGameName(_evaluation->getCurrentEvaluationResults());
    result->MinWager = SlotServiceCommon->MinWager();
    result->MaxWager = SlotServiceCommon->MaxWager();
    result->IsMiniChallengeActive = PlayParams.IsMiniChallengeActive;
    for (const ProgressiveInfo& progressive : SlotProgressives) {
        const auto& keys = result->Progressives;
        const bool isNew = std::ranges::find(keys, progressive.Key) == keys.end();
        if (isNew && progressive.includes(_bet)) result->Progressives.push_back(progressive.Key);
    }
    return result;
}

std::string SlotGameController::GetBonusGameName(const EvaluationController::Results& spins) {
    std::vector<std::string> names;
    for (const auto& spin : spins) {
        names.emplace_back(spin->BonusGameName.empty() ? "base_game" : spin->BonusGameName);
    }
    if (names.size() < 2) return names.empty() ? "base_game" : names[0];
    std::string result = names[1], last;
    for (std::size_t i = 1; i < names.size(); i++) {
        if (names[i] == result || names[i] == last) continue;
        last = names[i];
        if (last == "free_games" && result.find(last) != std::string::npos) continue;
        result += "+" + last;
    }
    return result;
}

void SlotGameController::PlaySpinSound() {
    if (SoundsReelSpin.empty()) return;
    if (const std::size_t count = SoundsReelSpin.size(); count > 1) {
        const std::size_t step = 1 + _random.below(static_cast<std::uint32_t>(count - 1));
        _lastSpinSound = (_lastSpinSound + step) % count;
    }
    _spinSound.Stop();
    _spinSound = SoundService->play(SoundsReelSpin[_lastSpinSound], false);
}

void SlotGameController::StopSpinSound() {
    std::exchange(_spinSound, {}).FadeOut(0.25F, ActionType::Kill);
}

void SlotGameController::PlayReelStopSound(SlotReelController& reel) {
    SoundService->play(SoundReelStop ? SoundReelStop : "reel_stop_" + std::to_string(reel.Reel().Index % 5 + 1), false);
}

AudioHandler SlotGameController::PlaySlotMusic() {
    return MusicService->PlayClip(MusicBaseGame);
}

void SlotGameController::StopSlotMusic() {
    MusicService->PlayLowerChannel();
}

AudioHandler SlotGameController::PlayWinSound() {
    return PlayWinSound(_spin->getReelsCombosTotalFactor());
}

AudioHandler SlotGameController::PlayWinSound(double factor) {
    for (const WinSound& win : SoundsWin) {
        if (factor > win.factor || (win.orJustThat && factor == win.factor))
            return SoundService->play(win.sound, false);
    }
    return {};
}

void SlotGameController::stopWinSound() {
    std::exchange(_winSound, {}).FadeOut(0.25F, ActionType::Kill);
}

void SlotGameController::AddReelGroupController(SlotReelsGroupController& group) {
    if (!_reelGroupControllers.emplace(group.Id, group).second)
        throw std::runtime_error("Reel group controller is existing.");
    FrontPanel->addSpinArea(group.object());
}

void SlotGameController::activateReelGroupController(int id, bool isAutoSwitch) {
    const auto found = _reelGroupControllers.find(id);
    if (found == _reelGroupControllers.end()) throw std::runtime_error("Reel group controller is not existing.");
    if (CurrentReelsGroupController) {
        if (isAutoSwitch) CurrentReelsGroupController->object().setActive(false);
        listenToReels(false);
    }
    CurrentReelsGroupController = found->second;
    if (isAutoSwitch) CurrentReelsGroupController->object().setActive(true);
    listenToReels(true);
}

void SlotGameController::listenToReels(bool listen) {
    SlotReelsGroupController& reels = *CurrentReelsGroupController;
    const auto bind = [&]<auto Method>(auto& event) {
        listen ? event.template add<Method>(*this) : event.template remove<Method>(*this);
    };
    bind.operator()<&SlotGameController::OnReelsSpinBegin>(reels.onReelsSpinBegin);
    bind.operator()<&SlotGameController::OnReelsSpinComplete>(reels.onReelsSpinComplete);
    bind.operator()<&SlotGameController::OnReelSpinStart>(reels.onReelSpinStart);
    bind.operator()<&SlotGameController::OnReelSpinning>(reels.onReelSpinning);
    bind.operator()<&SlotGameController::reelHasStopped>(reels.onReelSpinStop);
    bind.operator()<&SlotGameController::onAnticipationStart>(reels.onAnticipationStart);
    bind.operator()<&SlotGameController::onAnticipationFinish>(reels.onAnticipationFinish);
    bind.operator()<&SlotGameController::UpdateGaffingData>(reels.onGaffingUpdated);
    bind.operator()<&SlotGameController::OnGaffingStart>(reels.onGaffingStart);
}

// Between games testers step the reels: there is no spin yet whose symbols could make a show.
void SlotGameController::reelHasStopped(SlotReelController& reel) {
    _spin ? onReelSpinStop(reel) : SlotGameController::PlayReelStopSound(reel);
}

void SlotGameController::SwitchReels(CanvasGroup& fadeIn, CanvasGroup& fadeOut, float duration) {
    const auto fade = [&](CanvasGroup& group, float from, float to) {
        group.object().setActive(true);
        group.alpha = from;
        return world()
            .tweens()
            .value<float>(from, to, duration, [&group](float alpha) { group.alpha = alpha; })
            .with(group);
    };
    fade(fadeOut, 1, 0).onComplete([&fadeOut] { fadeOut.object().setActive(false); });
    fade(fadeIn, 0, 1);
}

// The mini game's sign appears over another reel after each spin.
void SlotGameController::RewriteRandomReelPosition() {
    if (!_screenPositions) return;
    const auto& reels = CurrentReelsGroupController->ReelControllers;
    const auto& reel = reels[_random.below(static_cast<std::uint32_t>(reels.size()))];
    _screenPositions->SetPosition(ScreenPositionKey::REEL_CENTER_SYMBOL_POSITION, *reel->View->symbolsContainer);
}

void SlotGameController::OnGaffingStart() {
    if (PlayParams.IsHighlightingWin) start(ResetWinController());
}

void SlotGameController::setReelGaffingEnabled(bool enabled) {
    for (const auto& [id, group] : _reelGroupControllers) group->setGaffingButtons(enabled);
}

// The stops that a tester has set by hand are those of the next spin.
void SlotGameController::UpdateGaffingData() {
    std::vector<int> stops;
    for (const auto& reel : CurrentReelsGroupController->ReelControllers)
        stops.push_back(reel->View->CurrentSymbol()->Stop);
    _evaluation->setGaffingStops({std::move(stops)});
}

}  // namespace Kelvra::Pyxa::Slots
