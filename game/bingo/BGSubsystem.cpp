/*
 * Keeps the player's bingo card in step with the casino: it loads the card, draws balls, ends the
 * game and fetches the next one. Load, PlayBall and endGame take turns through _isBusy, so that no
 * two of them change _game at once; the private steps below them rely on that flag being held.
 * When an answer is lost, the casino is asked for its state before anything is counted. Signals
 * about benefits, levels and a new player start the loading without the player's doing.
 */
#include "game/bingo/BGSubsystem.h"

#include <bit>

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPIv2.h"
#include "app/api/records/Progression.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/ShellSignals.h"
#include "app/session/TimersManager.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/ui/Guards.h"
#include "game/ui/Rewards.h"
#include "slots/services/IGiftSubSystem.h"
#include "slots/services/ILevelConfigSubsystem.h"

namespace Kelvra::Pyxa {

void BGSubsystem::Construct() {
    _benefitReceivedSignal->addListener<&BGSubsystem::onBenefit>(*this);
    _levelChangedSignal->addListener<&BGSubsystem::onLevelChanged>(*this);
    _playerReplacedSignal->addListener<&BGSubsystem::onPlayerReplaced>(*this);
}

bool BGSubsystem::IsOpen() const {
    return _benefits->BingoGame;
}

std::int32_t BGSubsystem::SecondsLeft() const {
    // A card without a timer gives 0 as well, so 0 alone doesn't mean that the time is up.
    return _timer ? std::max(0, _timer->RemainingSeconds()) : 0;
}

std::shared_ptr<Operation<>> BGSubsystem::Load() {
    co_await until([this] { return !_isBusy; });
    // Asked only after the wait: if another caller was loading meanwhile, its card is there now
    // and isn't fetched again.
    if (IsThere()) co_return Success{};
    _isBusy = true;
    // Clears the flag on each way out, failures included; otherwise the next caller would wait for
    // ever.
    const Guard busy([this] { _isBusy = false; });
    const auto fetched = fetch();
    co_await fetched;
    if (fetched->IsError()) co_return Failure{fetched->Error()};
    co_return Success{};
}

// Doesn't wait for _isBusy, because Load and endGame already hold it when they get here and would
// wait for themselves.
std::shared_ptr<Operation<>> BGSubsystem::fetch() {
    const auto reply = _api->GetBingoGame();
    co_await reply;
    std::string failure = failureOf(*reply);
    if (failure.empty() && (!reply->Result().Data || !take(*reply->Result().Data))) failure = "The card is damaged";
    if (failure.empty()) co_return Success{};
    report(CmdErrorCodes::BINGO_CAN_NOT_INITALIZE_GAME, "bingoCanNotInitializeGame", failure);
    co_return Failure{failure};
}

bool BGSubsystem::take(const BingoGameResponseData& game) {
    constexpr std::size_t numbers = 24;
    const auto balls = static_cast<std::int32_t>(game.BallsSequence.size());
    // Step counts the balls drawn so far and may equal the length of the sequence, when all are
    // out: with 75 balls, 75 is taken and 76 refused. A refused card leaves the present one
    // untouched.
    if (game.ID.empty() || game.CardNumbers.size() != numbers || game.Step < 0 || game.Step > balls) return false;
    _game = game;
    // The old timer must lose its listener first, or its end could expire the new card.
    if (_timer) _timer->OnTimerFinished.clear();
    _timer = nullptr;
    if (game.ExpiredAt == 0) return true;  // it stays for ever
    // Both times come from the casino, so the device's clock plays no part: 1000 - 940 leaves 60
    // seconds. A card already past its end gets 0, not a negative time.
    const std::int64_t left = std::max(std::int64_t{0}, game.ExpiredAt - game.CurrentTime);
    _timer = _timersManager->CreateNewTimer(left, game.ExpiredAt, TimeCheatType::None);
    _timer->OnTimerFinished.add<&BGSubsystem::onExpired>(*this);
    return true;
}

std::shared_ptr<Operation<BGPlayResult>> BGSubsystem::PlayBall() {
    co_await until([this] { return !_isBusy; });
    _isBusy = true;
    const Guard busy([this] { _isBusy = false; });
    const auto isExpected = _rewards->expect();  // the casino has taken the ball already, the player still sees it
    const auto ball = draw();
    co_await ball;
    if (ball->IsError()) co_return Failure{ball->Error()};
    co_return count(ball->Result());
}

// When no answer has come, the casino is asked whether the ball was drawn all the same.
std::shared_ptr<Operation<BingoBallResponseData>> BGSubsystem::draw() {
    // An answer counts only if it goes beyond the step we know and stays within the sequence. As
    // our step is at least 0, the new one is at least 1, which lets count() use Step - 1 as an
    // index.
    const auto isNext = [this](const BingoBallResponse& reply) {
        const auto balls = static_cast<std::int32_t>(_game.BallsSequence.size());
        return reply.Data && reply.Data->Step > _game.Step && reply.Data->Step <= balls;
    };
    const auto ball = _api->PlayBingoBall();
    co_await ball;
    const std::string failure = failureOf(*ball);
    if (failure.empty() && isNext(ball->Result())) co_return BingoBallResponseData(*ball->Result().Data);
    report(CmdErrorCodes::BINGO_CAN_NOT_PLAY_BALL_IN_GAME, "bingoCanNotPlayBallInGame", failure);

    // Asked after a refusal as well as after a lost answer, since the card may have moved on in
    // either case.
    const auto status = _api->GetBingoBallStatus();
    co_await status;
    const std::string unknown = failureOf(*status);
    if (!unknown.empty()) co_return Failure{unknown};
    if (isNext(status->Result())) co_return BingoBallResponseData(*status->Result().Data);
    // No error on the operation means that the casino did answer.
    if (!ball->IsError()) _faults->sync();  // it was refused: the player may have fewer balls than they see
    co_return Failure{"Try play ball again"};
}

// More than one was drawn if an answer was lost before.
BGPlayResult BGSubsystem::count(const BingoBallResponseData& ball) {
    // Must come before _game.Step is overwritten. From step 7 to 9 the change is 7 - 9 = -2 balls,
    // and the ball shown is the ninth, at index 8.
    _resources->ChangeBingoBalls(_game.Step - ball.Step, ChangeType::Instant);
    _game.Step = ball.Step;
    _game.MatchedTemplatesID = ball.MatchedTemplatesID;
    BGPlayResult result{.DroppedBall = _game.BallsSequence[static_cast<std::size_t>(ball.Step - 1)]};
    for (std::size_t i = 0; i < _game.WinTemplates.size(); i++) {
        // The ids are positions in WinTemplates: with 0 and 2 matched, the first and third
        // patterns are returned.
        const bool isMatched = std::ranges::count(ball.MatchedTemplatesID, static_cast<std::int32_t>(i)) > 0;
        if (isMatched) result.WinTemplates.push_back(_game.WinTemplates[i]);
    }
    // deal() reads this later to tell whether the ended card had earned its gift.
    if (!result.WinTemplates.empty()) _game.State = "won";
    report(result);
    return result;
}

void BGSubsystem::report(const BGPlayResult& ball) {
    if (!_analytics) return;
    std::int32_t fewest = 0;
    for (const std::int32_t pattern : _game.WinTemplates) {
        // A pattern has one bit for each cell it needs, so 0b10011 counts as 3. The smallest count
        // is reported, or 0 if the card has no patterns.
        const auto cells = static_cast<std::int32_t>(std::popcount(static_cast<std::uint32_t>(pattern)));
        fewest = fewest == 0 ? cells : std::min(fewest, cells);
    }
    _analytics->postBingoEvent(
        {.IsHit = std::ranges::count(_game.CardNumbers, ball.DroppedBall) > 0,
         .MoveNumber = _game.Step,
         .CardMission = _game.Name,
         .BingoBallsInCard = fewest,
         .OptionsToCompleteCard = static_cast<std::int32_t>(_game.WinTemplates.size()),
         .CardLevel = _game.Level,
         .IsCompleted = !ball.WinTemplates.empty(),
         .TimeToCompletion = _timer ? std::optional(SecondsLeft() / 60) : std::nullopt,
         .CardID = _game.ID});
}

std::shared_ptr<Operation<>> BGSubsystem::endGame(std::string trigger) {
    co_await until([this] { return !_isBusy; });
    if (IsInProgress()) co_return Failure{"The game isn't over"};
    _isBusy = true;
    Guard busy([this] { _isBusy = false; });
    const auto gift = deal();
    co_await gift;
    // Released before the gift is shown, so that other calls needn't wait until the player has
    // closed it.
    busy.release();
    if (gift->IsError()) co_return Failure{gift->Error()};
    if (gift->Result().empty()) co_return Success{};
    // Shared, because the callback and this coroutine both hold it and either may be gone first.
    const auto isClosed = std::make_shared<bool>(false);
    _gifts->ClaimGift({gift->Result(), trigger, [isClosed] { *isClosed = true; }, true});
    co_await until([isClosed] { return *isClosed; });
    co_return Success{};
}

// Ends with the gift that the old card has brought. When the casino's answer is lost, the next card tells that there
// was one.
std::shared_ptr<Operation<std::string>> BGSubsystem::deal() {
    const auto end = _api->EndBingoGame();
    co_await end;
    const std::string failure = failureOf(*end);
    // take() puts the next card into _game, so from here on the old one's gift can be found only
    // in the answer.
    if (failure.empty() && end->Result().Data && take(end->Result().Data->NextGame)) {
        const auto& brought = end->Result().Data->ResourcesDelta;
        const auto gift = std::ranges::find_if(
            brought, [](const Resource& each) { return std::ranges::count(ResourcesKeys::GIFTS, each.Key) > 0; });
        // An empty string stands for no gift, and endGame then finishes without showing anything.
        co_return gift == brought.end() ? std::string() : gift->Key;
    }
    report(CmdErrorCodes::BINGO_CAN_NOT_GET_NEW_CARD, "bingoCanNotGetNewCard", failure);

    // Copied before fetch() replaces _game, as the comparison below needs the old card.
    const BingoGameResponseData ended = _game;
    const auto fetched = fetch();
    co_await fetched;
    if (fetched->IsError()) co_return Failure{fetched->Error()};
    // Another id proves that the casino did end the old game, so its gift is due if it was won.
    // With the same id the game hasn't ended there: our own state is put back over the fetched
    // one, and the caller learns of the failure.
    if (_game.ID != ended.ID) co_return ended.State == "won" ? ended.Gift : std::string();
    _game.State = ended.State;
    co_return Failure{failure};
}

void BGSubsystem::report(std::int64_t code, std::string title, std::string failure) {
    // Logged before the texts are moved away below, and also where there is no analytics service.
    LogMan::getClassLogger<BGSubsystem>().w("{0}: {1}", {title, failure});
    if (!_analytics) return;
    _analytics->postErrorEvent({.ErrorType = EventErrorType::BingoGame,
                                .ErrorCode = code,
                                .ErrorTitle = std::move(title),
                                .ErrorMessage = std::move(failure)});
}

// The last ball may have won while the time ran out.
void BGSubsystem::onExpired() {
    _timer = nullptr;
    if (!IsInProgress()) return;
    // Set before OnGameExpired, so that its listeners already find the game over.
    _game.State = "expired";
    OnGameExpired();
}

void BGSubsystem::onLevelChanged(const LevelChangedArgs& level) {
    if (!IsOpen() && level.NewLevel >= _playerData->BingoUnlockLvl) start(open());
}

Routine BGSubsystem::open() {
    co_await _benefitsSubsystem->Sync();
    // Whether bingo is open is asked again, because only the sync can have brought the benefit.
    if (IsOpen()) _faults->sync();
}

void BGSubsystem::onBenefit(const ReceivedBenefitArgs& args) {
    if (args.ReceivedBenefit == BenefitType::BingoGame && IsOpen()) start(begin());
}

// A card that was won when the game last ended still brings its gift.
Routine BGSubsystem::begin() {
    co_await Load();
    // Load's result isn't looked at: if it failed, there is no card and nothing is claimed.
    if (IsThere() && IsWon()) co_await endGame("next_session_collect");
}

void BGSubsystem::onPlayerReplaced() {
    // Emptied first, for Load returns at once while a card is there and the new player would be
    // left with the old one's.
    _game = {};
    if (_timer) _timer->OnTimerFinished.clear();
    _timer = nullptr;
    if (IsOpen()) start(begin());
}

}  // namespace Kelvra::Pyxa
