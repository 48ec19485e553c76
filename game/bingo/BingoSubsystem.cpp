/*
 * Holds the player's current bingo game and keeps it in step with the casino. load(), playBall()
 * and endGame() take turns through _isBusy, as each may change _game while it waits for answers.
 * take() checks a whole card and stores it with its timer; count() then moves it on ball by ball.
 * When an answer fails, draw() and deal() ask how things stand before they report a failure. A new
 * benefit or another player starts begin(), which loads the card and collects a gift still owed.
 */
#include "game/bingo/BingoSubsystem.h"

#include <bit>

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Progression.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/PlayerResources.h"
#include "app/session/ShellSignals.h"
#include "app/session/TimersManager.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/ui/Guards.h"
#include "game/ui/Rewards.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {

void BingoSubsystem::construct() {
    _benefitReceivedSignal->addListener<&BingoSubsystem::onBenefit>(*this);
    _levelChangedSignal->addListener<&BingoSubsystem::onLevelChanged>(*this);
    _playerReplacedSignal->addListener<&BingoSubsystem::onPlayerReplaced>(*this);
}

bool BingoSubsystem::isOpen() const {
    return _benefits->BingoGame;
}

std::int32_t BingoSubsystem::secondsLeft() const {
    // A card without a time limit has no timer and gives 0 too, so callers that must tell the two
    // apart have to look at _timer.
    return _timer ? std::max(0, _timer->remainingSeconds()) : 0;
}

std::shared_ptr<Operation<>> BingoSubsystem::load() {
    co_await until([this] { return !_isBusy; });
    // Asked after the wait, because the operation that was busy may have brought the card.
    if (isThere()) co_return Success{};
    _isBusy = true;
    // Clears the flag on every way out, failures included; otherwise the next operation would wait
    // for ever.
    const Guard busy([this] { _isBusy = false; });
    const auto fetched = fetch();
    co_await fetched;
    if (fetched->isError()) co_return Failure{fetched->error()};
    co_return Success{};
}

std::shared_ptr<Operation<>> BingoSubsystem::fetch() {
    const auto reply = _api->ask(calls::getBingoGame);
    co_await reply;
    std::string failure = reply->error();
    // take() runs inside this condition, so once it passes, the card is already stored. The data
    // is looked at only when there was no error.
    if (failure.empty() && (!reply->result().Data || !take(*reply->result().Data))) failure = "The card is damaged";
    if (failure.empty()) co_return Success{};
    report(CmdErrorCodes::BINGO_CAN_NOT_INITALIZE_GAME, "bingoCanNotInitializeGame", failure);
    co_return Failure{failure};
}

bool BingoSubsystem::take(const BingoGameResponseData& game) {
    constexpr std::size_t numbers = 24;
    const auto balls = static_cast<std::int32_t>(game.BallsSequence.size());
    // Checked before anything changes, so a refused card leaves the old one and its timer in
    // place. Step may equal the number of balls: then all have been drawn.
    if (game.ID.empty() || game.CardNumbers.size() != numbers || game.Step < 0 || game.Step > balls) return false;
    _game = game;
    // Cut off from the old timer first, whose end would otherwise expire the new card.
    if (_timer) _timer->OnTimerFinished.clear();
    _timer = nullptr;
    if (game.ExpiredAt == 0) return true;  // it stays for ever
    // Both times come with the answer, so the device's clock plays no part: 1000 less 940 leaves
    // 60, and a time already past leaves 0.
    const std::int64_t left = std::max(std::int64_t{0}, game.ExpiredAt - game.CurrentTime);
    _timer = _timersManager->createNewTimer(left, game.ExpiredAt, TimeCheatType::None);
    _timer->OnTimerFinished.add<&BingoSubsystem::onExpired>(*this);
    return true;
}

std::shared_ptr<Operation<BingoPlayResult>> BingoSubsystem::playBall() {
    co_await until([this] { return !_isBusy; });
    _isBusy = true;
    const Guard busy([this] { _isBusy = false; });
    const auto isExpected = _rewards->expect();  // the casino has taken the ball already, the player still sees it
    const auto ball = draw();
    co_await ball;
    if (ball->isError()) co_return Failure{ball->error()};
    co_return count(ball->result());
}

// When no answer has come, the casino is asked whether the ball was drawn all the same.
std::shared_ptr<Operation<BingoBallResponseData>> BingoSubsystem::draw() {
    // A step beyond ours proves that a ball was drawn. The upper limit keeps the index in count()
    // within the sequence, and as our step is at least 0, the new one is at least 1.
    const auto isNext = [this](const BingoBallResponse& reply) {
        const auto balls = static_cast<std::int32_t>(_game.BallsSequence.size());
        return reply.Data && reply.Data->Step > _game.Step && reply.Data->Step <= balls;
    };
    const auto ball = _api->ask(calls::postBingoBall);
    co_await ball;
    if (!ball->isError() && isNext(ball->result())) co_return BingoBallResponseData(*ball->result().Data);
    report(CmdErrorCodes::BINGO_CAN_NOT_PLAY_BALL_IN_GAME, "bingoCanNotPlayBallInGame", ball->error());

    const auto status = _api->ask(calls::getBingoBall);
    co_await status;
    if (status->isError()) co_return Failure{status->error()};
    // If our step is 5 and the casino says 6, the first request did get through and its ball is
    // used as if the answer had come.
    if (isNext(status->result())) co_return BingoBallResponseData(*status->result().Data);
    if (!isLost(*ball)) _faults->sync();  // it was refused: the player may have fewer balls than they see
    co_return Failure{"Try play ball again"};
}

// More than one was drawn if an answer was lost before. The player's balls may have been looked up since, without it.
BingoPlayResult BingoSubsystem::count(const BingoBallResponseData& ball) {
    if (ball.Step > _game.Step + 1) _faults->sync();
    // Must come before _game.Step is set, as the difference is what was spent: from step 5 to 7 it
    // is -2.
    _resources->changeBingoBalls(_game.Step - ball.Step, ChangeType::Instant);
    _game.Step = ball.Step;
    _game.MatchedTemplatesID = ball.MatchedTemplatesID;
    // Steps count from 1, so step 7 is the ball at index 6. Balls skipped on the way aren't in the
    // result.
    BingoPlayResult result{.DroppedBall = _game.BallsSequence[static_cast<std::size_t>(ball.Step - 1)]};
    for (std::size_t i = 0; i < _game.WinTemplates.size(); i++) {
        // The matched IDs are positions in WinTemplates; the result carries the patterns found
        // there.
        const bool isMatched = std::ranges::count(ball.MatchedTemplatesID, static_cast<std::int32_t>(i)) > 0;
        if (isMatched) result.WinTemplates.push_back(_game.WinTemplates[i]);
    }
    if (!result.WinTemplates.empty()) _game.State = "won";
    report(result);
    return result;
}

void BingoSubsystem::report(const BingoPlayResult& ball) {
    if (!_analytics) return;
    // Finds the pattern with the fewest cells: with 9 and then 5 it ends at 5. Zero means that
    // none has been seen yet, so the first is taken as it is.
    std::int32_t fewest = 0;
    for (const std::int32_t pattern : _game.WinTemplates) {
        const auto cells = static_cast<std::int32_t>(std::popcount(static_cast<std::uint32_t>(pattern)));
        fewest = fewest == 0 ? cells : std::min(fewest, cells);
    }
    _analytics->postBingoEvent({.IsHit = std::ranges::count(_game.CardNumbers, ball.DroppedBall) > 0,
                                .MoveNumber = _game.Step,
                                .CardMission = _game.Name,
                                .BingoBallsInCard = fewest,
                                .OptionsToCompleteCard = static_cast<std::int32_t>(_game.WinTemplates.size()),
                                .CardLevel = _game.Level,
                                .IsCompleted = !ball.WinTemplates.empty(),
                                .TimeToCompletion = _timer ? std::optional(secondsLeft() / 60) : std::nullopt,
                                .CardID = _game.ID});
}

std::shared_ptr<Operation<>> BingoSubsystem::endGame(std::string trigger) {
    co_await until([this] { return !_isBusy; });
    if (isInProgress()) co_return Failure{"The game isn't over"};
    _isBusy = true;
    Guard busy([this] { _isBusy = false; });
    const auto gift = deal();
    co_await gift;
    // Released before the gift is handed over, so that others can use the new card while the
    // player still looks at the reward.
    busy.release();
    if (gift->isError()) co_return Failure{gift->error()};
    if (gift->result().empty()) co_return Success{};
    co_await _rewards->give({{gift->result(), 1}}, {}, trigger);
    co_return Success{};
}

// Ends with the gift that the old card has brought. When the casino's answer is lost, the next card tells that there
// was one.
std::shared_ptr<Operation<std::string>> BingoSubsystem::deal() {
    const auto end = _api->ask(calls::postBingoGame);
    co_await end;
    // When take() succeeds, _game is already the next card; the gift is then read from this
    // answer, not from the card.
    if (!end->isError() && end->result().Data && take(end->result().Data->NextGame)) {
        const auto& brought = end->result().Data->ResourcesDelta;
        const auto gift = std::ranges::find_if(brought, isGift);
        co_return gift == brought.end() ? std::string() : gift->Key;
    }
    report(CmdErrorCodes::BINGO_CAN_NOT_GET_NEW_CARD, "bingoCanNotGetNewCard", end->error());

    // A copy, because fetch() replaces _game.
    const BingoGameResponseData ended = _game;
    const auto fetched = fetch();
    co_await fetched;
    if (fetched->isError()) co_return Failure{fetched->error()};
    // Another ID means that the old card did end, so its own gift is due if it was won. With the
    // same ID nothing has ended, and the state known here is put back over the fetched one.
    if (_game.ID != ended.ID) co_return ended.State == "won" ? ended.Gift : std::string();
    _game.State = ended.State;
    co_return Failure{end->error()};
}

void BingoSubsystem::report(std::int64_t code, std::string title, std::string failure) {
    LogMan::getClassLogger<BingoSubsystem>().w("{0}: {1}", {title, failure});
    if (!_analytics) return;
    _analytics->postErrorEvent({.ErrorType = EventErrorType::BingoGame,
                                .ErrorCode = code,
                                .ErrorTitle = std::move(title),
                                .ErrorMessage = std::move(failure)});
}

// The last ball may have won while the time ran out.
void BingoSubsystem::onExpired() {
    // A card that is already over keeps its state, so that deal() can still see "won".
    _timer = nullptr;
    if (!isInProgress()) return;
    // Set before the event, so that listeners find the game expired.
    _game.State = "expired";
    OnGameExpired();
}

void BingoSubsystem::onLevelChanged(const LevelChangedArgs& level) {
    if (!isOpen() && level.NewLevel >= _playerData->BingoUnlockLvl) start(open());
}

// The level alone doesn't open the hall: the benefits are synced first, and isOpen() then goes by
// what they say.
Routine BingoSubsystem::open() {
    co_await _benefitsSubsystem->sync();
    if (isOpen()) _faults->sync();
}

void BingoSubsystem::onBenefit(const ReceivedBenefitArgs& args) {
    if (args.ReceivedBenefit == BenefitType::BingoGame && isOpen()) start(begin());
}

// A card that was won when the game last ended still brings its gift.
Routine BingoSubsystem::begin() {
    // The outcome isn't looked at here; isThere() tells whether there is a card to go on with.
    co_await load();
    if (isThere() && isWon()) co_await endGame("next_session_collect");
}

void BingoSubsystem::onPlayerReplaced() {
    // Emptied before begin(), so that load() doesn't take the former player's card for one already
    // there.
    _game = {};
    if (_timer) _timer->OnTimerFinished.clear();
    _timer = nullptr;
    if (isOpen()) start(begin());
}

}  // namespace pyxa
