#include "slots/services/PyxaSlotSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/records/Progression.h"
#include "app/session/IStatsService.h"
#include "app/session/PlayerResources.h"
#include "app/session/PlayerSignals.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/ShellSignals.h"
#include "app/session/StatsKeys.h"
#include "core/logging/LogMan.h"
#include "core/presentation/UIUtility.h"
#include "core/ui/UISubsystem.h"
#include "platform/device/Global.h"
#include "slots/services/IMiniChallengeSubsystem.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/LevelConfigSubsystem.h"
#include "slots/services/OverrideBetsDataModel.h"
#include "slots/services/WagerRecorder.h"

namespace pyxa {

void PyxaSlotSubsystem::construct() {
    _creditsChangedSignal->addListener<&PyxaSlotSubsystem::onCreditsChanged>(*this);
    _slotGameEnteredSignal->addListener<&PyxaSlotSubsystem::onSlotGameEntered>(*this);
    _spaceBarSignal->addListener<&PyxaSlotSubsystem::onSpaceBar>(*this);
}

void PyxaSlotSubsystem::dispose() {
    if (!_currentSlotGame) return;
    _currentSlotGame->stop();
    _currentSlotGame->unload();
}

void PyxaSlotSubsystem::activateSlot(ISlotGame& slotGame) {
    _currentSlotGame = &slotGame;
    _isEntered = false;
    _bet->restore(getBetsSteps(slotGame.getSlotID()));
    const std::int64_t usual = _overrideBets->firstBetOf(slotGame.getSlotID()).value_or(nextWager());
    const std::int64_t known = betFor(slotGame, usual);
    const bool isEnough = !_miniChallenge || known >= _miniChallenge->askedBet();
    slotGame.setCurrentWager(isEnough ? known : std::max(usual, known));
}

// Each bet has a keg or a journey of its own: players find the one that they know, as long as its bet can be made.
std::int64_t PyxaSlotSubsystem::betFor(const ISlotGame& machine, std::int64_t usual) const {
    const std::int64_t gathered = machine.gatheredBet().value_or(0);
    const bool isOffered = std::ranges::binary_search(getBetsSteps(machine.getSlotID()), gathered);
    return _bet->orGathered(usual, isOffered && gathered >= minWager() ? gathered : usual);
}

void PyxaSlotSubsystem::deactivateSlot(ISlotGame& slotGame) {
    endGame();
    _currentSlotGame = nullptr;
}

std::vector<std::int64_t> PyxaSlotSubsystem::getBetsSteps(std::string_view slotId) const {
    auto steps = _overrideBets->getBetsDenominationFor(slotId);
    return steps.empty() ? _betsSteps.values() : steps;
}

std::int64_t PyxaSlotSubsystem::minWager() const {
    const auto steps = _overrideBets->getBetsDenominationFor(getCurrentSlotID());
    return steps.empty() ? _commonMinWager : steps.front();
}

std::int64_t PyxaSlotSubsystem::maxWager() const {
    const auto steps = _overrideBets->getBetsDenominationFor(getCurrentSlotID());
    return steps.empty() ? _benefits->MaxBet : steps.back();
}

std::int64_t PyxaSlotSubsystem::getDefaultWager() const {
    if (_bet->proposed() > 0) return _bet->proposed();
    return _resourceParameters->getResourceParameters<std::int64_t>("player.default_wager");
}

std::int64_t PyxaSlotSubsystem::nextWager() const {
    return _bet->value() > 0 ? _bet->value() : getDefaultWager();
}

void PyxaSlotSubsystem::proposeWager(std::int64_t wager) {
    _bet->propose(wager);
    if (!_currentSlotGame) return;
    _currentSlotGame->updateFrontPanelBets();  // a new world allows higher ones
    _currentSlotGame->setCurrentWager(betFor(*_currentSlotGame, nextWager()));
}

// To one that lasts for some games, if any is low enough: the player would soon be asked again otherwise.
std::int64_t PyxaSlotSubsystem::lowerWager() {
    constexpr std::int64_t someGames = 10;
    if (!_currentSlotGame) return 0;
    const std::vector<std::int64_t> bets = getBetsSteps(getCurrentSlotID());
    if (bets.empty() || std::max(bets.front(), minWager()) > credits()) return 0;
    const auto above = std::ranges::upper_bound(bets, std::max(bets.front(), credits() / someGames));
    _currentSlotGame->setCurrentWager(*std::prev(above));
    const std::int64_t bet = _currentSlotGame->currentWagerAmount();
    if (bet > credits()) return 0;  // some machines hold theirs
    _bet->lower(bet);
    return bet;
}

// A bonus has come, or something from the store. Until the player's own bet comes back, only a rescue raises it: each
// bet leaves behind what the machine collects for it.
void PyxaSlotSubsystem::onCreditsChanged(const CreditsChangeArgs& args) {
    const bool isResting = _currentSlotGame && _currentSlotGame->isIdle() && !isInPlay() && !isAutoPlay();
    const bool isRescue = args.NewCreditsValue > 2 * args.PrevCreditsValue;
    const auto others = isRescue ? getBetsSteps(getCurrentSlotID()) : std::vector<std::int64_t>();
    if (isResting && _bet->restore(others)) _currentSlotGame->setCurrentWager(betFor(*_currentSlotGame, _bet->value()));
}

std::int64_t PyxaSlotSubsystem::credits() const {
    return _playerResources->getCredits();
}

bool PyxaSlotSubsystem::canWager(std::int64_t amount) const {
    return credits() >= amount;
}

void PyxaSlotSubsystem::insufficientFundsProcess() {
    start(tellOutOfCoins());
}

Routine PyxaSlotSubsystem::tellOutOfCoins() {
    co_await endOfFrame();
    if (_analytics) _analytics->postInsufficientFunds();
    _outOfCoinsSignal->dispatch();
}

// Nobody pays for a game that they can't see.
bool PyxaSlotSubsystem::canAutoSpinNow() const {
    return _autospinLockers == 0 && !_isAutospinCanceled && !_isPlayerAway && !isMachineCovered();
}

void PyxaSlotSubsystem::setSiteWideProgressives(std::vector<ProgressiveInfo> progressives) {
    _siteWideProgressives = std::move(progressives);
}

// From the moment at which its wager is kept, the game counts. The coins on the screen only follow.
void PyxaSlotSubsystem::beginGame(std::shared_ptr<ISlotGameResult> game) {
    endGame();
    _game = std::move(game);
    grade(*_game);
    _spinId = newGuid();
    _slotGameBeginSignal->dispatch({_game->Wager});
    onSlotGameBegin(_game->Wager, isAutoPlay());
    _wager = _recorder->begin(*_game);
    _wagers->keepWager(_wager);
    takeBet(_game->Wager);
    if (_game->Surcharge > 0) _playerResources->changeCredits(-_game->Surcharge, ChangeType::Instant);
}

// Whether the player has that much was asked before: see canWager.
void PyxaSlotSubsystem::takeBet(std::int64_t wager) {
    _playerResources->changeCredits(-wager, ChangeType::Instant);
    track(ChallengeType::Spin_above_count, wager);
    track(ChallengeType::Bet_amount, wager);
    track(ChallengeType::Spin_count, 1);
    _levelConfig->addXP(wager);
}

void PyxaSlotSubsystem::changeGame(std::shared_ptr<ISlotGameResult> game) {
    _game = std::move(game);
    grade(*_game);
    WagerRecorder::change(_wager, *_game);
    _wagers->keepWager(_wager);
}

void PyxaSlotSubsystem::endGame() {
    const auto game = std::exchange(_game, nullptr);
    if (!game) return;
    payWin(*game);
    _wagers->postKeptWager();
    _slotGameEndSignal->dispatch({.AutoSpin = isAutoPlay(), .Result = game});
    onSlotGameEnd(*game, isAutoPlay());
    trackGameEnd(*game);
    LogMan::getClassLogger<PyxaSlotSubsystem>().d("End game. win: {0}", {game->TotalWin});
}

void PyxaSlotSubsystem::payWin(const ISlotGameResult& game) {
    _playerResources->changeCredits(game.TotalWin, ChangeType::RollingSilent);
    _statsService->incStat(StatsKeys::WAGER_COUNT, 1);
}

SlotWinTier PyxaSlotSubsystem::determineTotalWinTier(std::int64_t wager, std::int64_t win) const {
    const auto reaches = [&](std::string_view level) {
        return win >= wager * _resourceParameters->getResourceParameters<std::int32_t>(level);
    };
    if (reaches("slot.mega_win_level")) return SlotWinTier::Mega;
    if (reaches("slot.super_win_level")) return SlotWinTier::Super;
    return reaches("slot.big_win_level") ? SlotWinTier::Big : SlotWinTier::None;
}

// Also marks the game with what its win collects. Who has bought a game wins only what is more than its price.
void PyxaSlotSubsystem::grade(ISlotGameResult& game) const {
    constexpr const char* GIFT = "gift_win";
    constexpr std::pair<SlotWinTier, const char*> TIERS[] = {
        {SlotWinTier::Mega, "mega_win"}, {SlotWinTier::Super, "super_win"}, {SlotWinTier::Big, "big_win"}};
    const std::int64_t paid = game.Wager + game.Surcharge;
    game.TotalWinTier = determineTotalWinTier(paid, game.TotalWin);
    std::erase(game.Collectables, GIFT);  // of the outcome before the player's choice
    for (const auto& [tier, name] : TIERS) {
        std::erase(game.Collectables, name);
        if (game.TotalWinTier == tier) game.Collectables.emplace_back(name);
    }
    const auto giftLevel = _resourceParameters->getResourceParameters<std::int32_t>("gift_win_x_total_bet");
    if (game.TotalWin >= paid * giftLevel) game.Collectables.emplace_back(GIFT);
}

void PyxaSlotSubsystem::track(ChallengeType type, std::int64_t value) {
    _miniChallengeTrackSignal->dispatch({type, value});
}

void PyxaSlotSubsystem::trackGameEnd(const ISlotGameResult& game) {
    track(ChallengeType::Consecutive_win, game.TotalWin);
    if (game.TotalWin < 1) return;
    track(ChallengeType::Win_amount, game.TotalWin);
    track(ChallengeType::Win_count, 1);
    track(ChallengeType::Single_win, game.TotalWin);
    if (game.TotalWinTier >= SlotWinTier::Big) track(ChallengeType::Big_win_count, 1);
    if (game.TotalWinTier >= SlotWinTier::Super) track(ChallengeType::Super_win_count, 1);
    if (game.TotalWinTier >= SlotWinTier::Mega) track(ChallengeType::Mega_win_count, 1);
}

// Held down it plays on by itself, and waits for what auto spin waits for, such as the news of a new level. These come
// in the moment after a game.
void PyxaSlotSubsystem::onSpaceBar(const SpaceBarSignalArgs& args) {
    const bool isHeld = std::exchange(_isSpaceBarDown, args.IsDown);
    const ISlotGame* game = _isEntered ? _currentSlotGame : nullptr;
    if (!args.IsDown || !game || game->isInteractionLocked() || game->isPlayingBonusGame()) return;
    if (isMachineCovered() || (_uiManager && _uiManager->isAnyGameDialogsActive())) return;
    const bool wasIdle = std::exchange(_wasIdle, game->isIdle());
    if (isHeld && game->isIdle() && (!wasIdle || _autospinLockers > 0)) return;
    if (game->isPlaying() || game->isIdle() || game->isWin()) _currentSlotGame->play();
}

// By a dialog, or by another screen that lies before the machine's.
bool PyxaSlotSubsystem::isMachineCovered() const {
    constexpr const char* LAYERS[] = {UIUtility::SYSTEM_DIALOGS_LAYER, UIUtility::GAME_DIALOGUES_LAYER,
                                      UIUtility::PAYTABLES_LAYER};
    const auto isCovering = [this](const char* layer) { return _uiManager->getLayer(layer).shouldLockLowerLayers(); };
    return _uiManager && std::ranges::any_of(LAYERS, isCovering);
}

}  // namespace pyxa
