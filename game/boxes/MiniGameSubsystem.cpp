/*
 * Runs the mini-game's life cycle: it finds out which game is on, follows the bets and tokens of
 * the machines, and brings up the boxes. load leads to a new game, the next level or the current
 * one, and begin then sets up the boxes, the timer and the model in that order. Machine signals go
 * into the model, and OnStateChanged tells listeners about a change. show takes over the server's
 * counts, waits until the boxes are closed and leaves the rest to leaveBoxes. _timer and _model
 * come and go together, so a missing game also counts as expired.
 */
#include "game/boxes/MiniGameSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/session/IStatsService.h"
#include "app/session/LoginDestinationModel.h"
#include "app/session/StatsKeys.h"
#include "app/session/TimersManager.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"
#include "game/boxes/MiniGamePickABox.h"
#include "game/boxes/PickABoxScreen.h"
#include "game/navigation/Navigation.h"
#include "game/progress/FirstSteps.h"
#include "game/ui/Guards.h"
#include "game/ui/Question.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/IWagerRequestsSender.h"

namespace pyxa {
namespace {

constexpr double patience = 10;  // seconds
constexpr float afterTheEnd = 1.5F;
// Holds the key of the game that the player was last reminded of.
constexpr const char* shownKey = StatsKeys::MiniGame::LAST_MG_UID_ON_MAP_ENTER;
constexpr const char* closed =
    "The boxes can't be opened right now. Your tokens are safe. Please try again a little later.";

// Under which the account remembers it.
std::int64_t keyOf(const MiniGameModel& game) {
    return stableStringHash(game.game().UID);
}

}  // namespace

void MiniGameSubsystem::construct() {
    _betChangedSignal->addListener<&MiniGameSubsystem::onBetChanged>(*this);
    _navigationMoveFinishedSignal->addListener<&MiniGameSubsystem::onMoved>(*this);
    _playerArrivedSignal->addListener<&MiniGameSubsystem::init>(*this);
    _playerReplacedSignal->addListener<&MiniGameSubsystem::init>(*this);
    _slotGameBeginSignal->addListener<&MiniGameSubsystem::onGameBegin>(*this);
    _slotGameEndSignal->addListener<&MiniGameSubsystem::onGameEnd>(*this);
    _slotGameEnteredSignal->addListener<&MiniGameSubsystem::onMachineEntered>(*this);
    _slotGameStateChangedSignal->addListener<&MiniGameSubsystem::onGameStateChanged>(*this);
    _wagerClaimedSignal->addListener<&MiniGameSubsystem::onWagerClaimed>(*this);
}

void MiniGameSubsystem::init() {
    // The former game has to go first, since this also runs when another player takes the place of
    // the last one.
    endGame();
    _loading.stop();
    _loading = start(untilAnswered([this] { return load(); }));
}

std::shared_ptr<Operation<>> MiniGameSubsystem::load() {
    const auto current = _api->ask(calls::getMiniGame);
    co_await current;
    if (current->isError()) co_return Failure{current->error()};
    const auto& former = current->result().Data;
    // A game that is over is still handed to startNew, which reports its totals.
    const bool goesOn = former && !former->Expired;
    const auto game = !goesOn                 ? startNew(former)
                      : former->LevelFinished ? startNextLevel()
                                              : begin(former->CurrentGame);
    co_await game;
    if (game->isError()) co_return Failure{game->error()};
    co_return Success{};
}

std::shared_ptr<Operation<>> MiniGameSubsystem::startNew(std::optional<MiniGameCurrentResponseData> former) {
    const auto next = _api->ask(calls::postMiniGame);
    co_await next;
    if (next->isError()) co_return Failure{next->error()};
    // The totals go out only after the request has succeeded. Sent earlier, they would be repeated
    // each time load has to try again.
    if (former && _analytics) _analytics->postTotalsMiniGameEvent(*former);
    // The server has no game to offer. That is an answer and not a failure, so nobody needs to ask
    // again.
    if (!next->result().Data) co_return Success{};
    const auto game = begin(*next->result().Data);
    co_await game;
    if (game->isError()) co_return Failure{game->error()};
    co_return Success{};
}

std::shared_ptr<Operation<>> MiniGameSubsystem::startNextLevel() {
    // The celebration on the screen and leaveBoxes may both want the next level. They share one
    // running request, because a second one could move the player on twice.
    if (!_nextLevel || _nextLevel->isDone()) _nextLevel = askForNextLevel();
    return _nextLevel;
}

// As the server has counted it.
std::shared_ptr<Operation<>> MiniGameSubsystem::reportLevel() {
    if (!_analytics) co_return Success{};
    const auto level = _api->ask(calls::getMiniGame);
    // A report must not hold up the next level, so silence or an error counts as success here.
    if (!co_await within(patience, level)) co_return Success{};
    if (!level->isError() && level->result().Data) _analytics->postTotalsMiniGameEvent(*level->result().Data);
    co_return Success{};
}

std::shared_ptr<Operation<>> MiniGameSubsystem::askForNextLevel() {
    // The totals are fetched before the next level is requested, while the finished one is still
    // current.
    co_await reportLevel();
    const auto next = _api->ask(calls::postMiniGameNextLevel);
    co_await next;
    const auto game = !next->isError() && next->result().Data ? begin(*next->result().Data) : nullptr;
    if (game) co_await game;
    // Without new boxes the old, fully opened level must not stay. The screen closes when it finds
    // no model.
    if (!game) endGame();
    if (next->isError() || (game && game->isError())) co_return Failure{"The next boxes are unknown: " + next->error()};
    co_return Success{};
}

// Its end may have passed while there were boxes left to pick. Where no game ever leaves a token, there are none.
std::shared_ptr<Operation<>> MiniGameSubsystem::begin(MiniGameResponseData game) {
    if (game.SpinOdds.empty()) co_return Success{};
    // The boxes are loaded before the model is replaced, so that listeners of OnStateChanged find
    // both from the same level.
    const auto boxes = _boxes->load();
    co_await boxes;
    if (boxes->isError()) {
        endGame();
        co_return Failure{boxes->error()};
    }
    // A former timer must not end the game that is about to begin.
    if (_timer) _timer->OnTimerFinished.clear();
    // Both times come from the server's answer, so the device's clock plays no part. An end at
    // 1000 and a current time of 940 leave 60, and an end already past leaves 0.
    const std::int64_t left = std::max<std::int64_t>(0, game.EndAt - game.CurrentTime);
    _timer = _timersManager->createNewTimer(left, game.EndAt, TimeCheatType::None);
    _timer->OnTimerFinished.add<&MiniGameSubsystem::onTimeUp>(*this);
    _model = std::make_unique<MiniGameModel>(std::move(game));
    OnStateChanged();
    co_return Success{};
}

void MiniGameSubsystem::endGame() {
    // onTimeUp uses _model without a check, so its timer has to fall silent before the model goes.
    if (_timer) _timer->OnTimerFinished.clear();
    _timer = nullptr;
    // Listeners hear of an end only if there was a game.
    if (std::exchange(_model, nullptr)) OnStateChanged();
}

// Whoever has filled their tokens may still spend them, even if the last one lies on reels that turn.
void MiniGameSubsystem::onTimeUp() {
    if (_showing.isRunning() || _leaving.isRunning()) return;  // it ends when the player has closed the boxes
    // The player has earned picks, so the boxes are offered instead of being replaced.
    if (_model->isServerClaimState()) {
        _showing = start(offer("auto_counter_ready"));
    } else {
        _loading.stop();
        _loading = start(renew());
    }
}

// The countdown may end a second before the casino's. The old boxes stay in sight until new ones are there.
Routine MiniGameSubsystem::renew() {
    co_await seconds(afterTheEnd);
    co_await untilAnswered([this] { return load(); });
    // load may succeed without bringing a game. The old timer then still stands at zero, and init
    // clears the old game away and asks again.
    if (isExpired()) init();
}

std::int32_t MiniGameSubsystem::secondsLeft() const {
    return _timer ? std::max(0, _timer->remainingSeconds()) : 0;
}

bool MiniGameSubsystem::isEligible() const {
    const ISlotGame* machine = _slotService->currentSlotGame();
    // Outside a machine there is no bet to judge, so a running game is enough.
    return _model && (!machine || _model->isEligible(machine->currentWagerAmount()));
}

std::int64_t MiniGameSubsystem::eligibleBet() const {
    const std::int64_t least = _model ? _model->game().EligibleBet : 0;
    const auto steps = _slotService->getBetsSteps(_slotService->getCurrentSlotID());
    const auto step = std::ranges::find_if(steps, [&](std::int64_t bet) { return bet >= least; });
    // If at least 250 is needed and the steps are 100, 200 and 300, the result is 300. If no step
    // is high enough, the bare minimum is returned, and 0 stays 0.
    return least < 1 || step == steps.end() ? least : *step;
}

bool MiniGameSubsystem::isBetTooLow() const {
    const ISlotGame* machine = _slotService->currentSlotGame();
    return machine && machine->currentWagerAmount() < eligibleBet();
}

// --- The boxes -----------------------------------------------------------------------------------------------------

void MiniGameSubsystem::showGame(std::string triggerId) {
    if (_model && !_showing.isRunning()) _showing = start(show(std::move(triggerId), true));
}

// What the last tokens have opened waits until nobody else wants the player's attention.
Routine MiniGameSubsystem::offer(std::string triggerId) {
    // The turn is kept in a local, so it lasts until show has finished.
    const auto turn = _guards->waitForTurn("Pick a box");
    co_await turn;
    co_await show(std::move(triggerId), false);
}

Routine MiniGameSubsystem::remind() {
    const auto turn = _guards->waitToInterrupt({"boxes", [this] { return _model && _model->isClaimState(); }});
    co_await turn;
    // Much may have happened during the wait: the game may have ended, or the player may have
    // opened the boxes.
    if (!_model || _showing.isRunning()) co_return;  // they come in any case
    // Noted before the boxes are shown, so that one game reminds once even if show gives up for
    // lack of an answer.
    _stats->postStat(shownKey, POSTStatOperation::set, keyOf(*_model));
    // It runs as _showing, so that isShown and onTimeUp know about it. Waiting for its end keeps
    // the turn until then.
    _showing = start(show("game_enter", false));
    co_await until([this] { return !_showing.isRunning(); });
}

// All tokens have to be booked first, since it is the server that gives the picks for them.
Routine MiniGameSubsystem::show(std::string triggerId, bool isAsked) {
    // Both guards live until this routine ends, which is after the boxes have been closed.
    const Guard machine = _guards->holdAutoSpin(), popups = _guards->holdPopups("Pick a box");
    co_await until([this] { return !_slotService->isInPlay(); });
    // Only a player who has asked is waiting for something to happen. An offer prepares itself
    // without locking the screen.
    Guard screen = isAsked ? _guards->lockScreen() : Guard();
    // After ten seconds it goes on regardless, and update then leaves the progress alone while
    // bets are still pending.
    co_await WaitUntilWithTimeout([this] { return !_wagers->hasPendingOrActiveRequests(); }, patience);
    const auto updated = update();
    // The order matters: the error may be looked at only once the answer has come in time.
    const bool isKnown = co_await within(patience, updated) && !updated->isError();
    screen.release();
    if (!isKnown) {
        // Who hasn't asked for the boxes needn't hear that they are unavailable.
        if (!isAsked) co_return;
        co_await ask(*_uiManager, {.Message = closed, .Title = "NOT YET", .Symbol = "gift"});
    } else if (_model && (!isExpired() || _boxes->level().AvailablePicks > 0)) {
        co_await showBoxes(*_uiManager);
        if (_analytics)
            _analytics->postPopUpEvent(
                {.popup_id = "mini_game_popup", .popup_source = _place, .trigger_id = triggerId});
        // Started on its own, so that the guards are released and isShown turns false while it
        // still waits for the server. Meanwhile _leaving keeps onTimeUp from interfering.
        _leaving = start(leaveBoxes());
    } else if (isExpired()) {
        init();
    }
}

// The player may go while a box is still being opened, and leave all of them open.
Routine MiniGameSubsystem::leaveBoxes() {
    // The answer may open the last box or use up the last pick, and the decisions below depend on
    // both.
    co_await until([this] { return !_boxes->isOpening(); });
    if (isExpired()) co_return init();  // new boxes follow, also where the casino had none to give at once
    if (_boxes->isLevelCompleted()) {
        const auto next = startNextLevel();
        co_await next;
        // A next level that could not be had leaves no game, so everything is asked for anew.
        if (next->isError() || isExpired()) co_return init();
    } else if (_model->isClaimState() && _boxes->level().AvailablePicks == 0) {
        _model->setAllProgress(0);
    }
    OnStateChanged();
}

// Takes over what the server has counted.
std::shared_ptr<Operation<>> MiniGameSubsystem::update() {
    const auto progress = _api->ask(calls::getMiniGameProgress);
    const auto boxes = _boxes->load();
    co_await progress;
    co_await boxes;
    if (progress->isError() || boxes->isError()) co_return Failure{"The mini-game is out of reach"};
    // The server's count lacks the tokens of bets that are still on their way, and taking it over
    // now would lose them.
    if (_model && !_wagers->hasPendingOrActiveRequests()) _model->setAllProgress(progress->result().Data->Progress);
    OnStateChanged();
    co_return Success{};
}

// --- The machines --------------------------------------------------------------------------------------------------

void MiniGameSubsystem::onMoved(const WorldNavigationMoveArgs& place) {
    const bool isWorld = place.Destination == NavigationState::World;
    _place = isWorld ? place.DestinationId : place.Destination == NavigationState::Slot ? "slot" : "map";
    OnStateChanged();
}

// Boxes that the player hasn't opened come to mind once, but not while they still learn where everything is.
void MiniGameSubsystem::onMachineEntered(const SlotGameEnterStartArgs&) {
    if (!_model || !_model->isClaimState() || _showing.isRunning() || (_firstSteps && !_firstSteps->mayMoreFollow()))
        return;
    // A stored key equal to this game's means that the reminder has already been given.
    if (!_reminding.isRunning() && _stats->getStat(shownKey) != keyOf(*_model)) _reminding = start(remind());
}

void MiniGameSubsystem::onGameBegin(const SlotGameBeginSignalArgs& game) {
    if (_model) _model->beginGame(game.Wager);
}

void MiniGameSubsystem::onGameStateChanged(const GameStateChangedArgs& machine) {
    // A token is taken as soon as the base game is left, without waiting for the end of the whole
    // game. onGameEnd tries as well, and listeners hear of it only when the model has taken one.
    if (machine.PreviousState == SlotGameState::BaseGame) takeToken();
}

void MiniGameSubsystem::takeToken() {
    if (_model && _model->takeToken()) OnStateChanged();
}

void MiniGameSubsystem::onWagerClaimed(const WagerClaimedArgs& wager) {
    if (!_model || !wager.WagerResponse.Data) return;
    const std::int32_t before = _model->progress();
    // The model gets both whether this bet carried a token and the total that the server has
    // booked.
    _model->onBooked(std::ranges::count(wager.WagerRequestData.Collectables, MiniGameModel::COLLECTABLE) > 0,
                     static_cast<std::int32_t>(wager.WagerResponse.Data->MiniGameProgress));
    if (_model->progress() != before) OnStateChanged();
}

}  // namespace pyxa
