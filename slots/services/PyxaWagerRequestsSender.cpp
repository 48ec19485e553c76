#include "slots/services/PyxaWagerRequestsSender.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/session/PlayerResources.h"
#include "app/session/SessionInfoModel.h"
#include "core/logging/LogMan.h"
#include "core/signals/FrameworkSignals.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

constexpr double RETRY_S = 1, LONGEST_DOUBT_S = 5;

// Under which a game is kept. It tells a damaged file, whatever has become of the casino's secrets in the meantime.
constexpr const char* KEPT = "kept";

}  // namespace

void PyxaWagerRequestsSender::construct() {
    _counter = _secrets->WAGER_ENCRYPTION_COUNTER;
    for (const KeptRecords::Record& record : _records.takeOver()) takeOver(record);
    _isSending = !_games.empty();
    if (_isSending) start(sendFormer());
}

void PyxaWagerRequestsSender::takeOver(const KeptRecords::Record& record) {
    Game game;
    const std::string error = fromJson(record.Json, game);
    if (error.empty() && game.Wager.Checksum == game.Wager.checksumFor(game.ID, KEPT)) {
        game.isFormer = true;
        _games.push_back(std::move(game));
    } else {
        LogMan::getClassLogger<PyxaWagerRequestsSender>().e(
            "A game that was kept can't be used, its file {0} is damaged: {1}", {record.Name, error});
    }
}

// The games of another player stay where they are until that one is back.
Routine PyxaWagerRequestsSender::sendFormer() {
    co_await until([this] { return !_sessionInfo->sessionToken().empty(); });
    std::erase_if(_games, [this](const Game& game) { return game.Player != _sessionInfo->PID; });
    co_await send();
}

void PyxaWagerRequestsSender::keepWager(WagerRequestData wager) {
    if (!_shown) {
        const auto time = std::chrono::floor<std::chrono::milliseconds>(Clock::utcNow()).time_since_epoch().count();
        _shown.emplace(std::to_string(time) + "-" + StringUtil::generateRandomString(24), _sessionInfo->PID);
    }
    _shown->Wager = std::move(wager);
    keep(*_shown);
}

void PyxaWagerRequestsSender::keep(Game& game) {
    game.Wager.encrypt(game.ID, KEPT);  // until it is sent, and gets another checksum
    const std::string error = _records.keep(game.ID, toJson(game));
    const bool wasKeeping = std::exchange(_isKeeping, error.empty());
    if (_isKeeping) return;
    LogMan::getClassLogger<PyxaWagerRequestsSender>().e("If the game ends now, a game is lost: {0}", {error});
    if (wasKeeping) _gameNotKeptSignal->dispatch();
}

void PyxaWagerRequestsSender::postKeptWager() {
    _games.push_back(*std::exchange(_shown, std::nullopt));
    if (!_isSending) start(send());
    if (_games.size() > MAX_QUEUE_SIZE && !_isHolding && !_isSessionOver) start(holdUntilSent());
}

std::string PyxaWagerRequestsSender::progressOf(std::string_view machine) const {
    std::string progress;
    for (const Game& game : _games) {
        const std::string& news = game.Wager.Progress.text;
        if (game.Wager.progressKey() == machine && !news.empty()) progress = news;
    }
    return progress;
}

bool PyxaWagerRequestsSender::haveWon(std::string_view jackpot) const {
    const auto isWon = [&](const WagerScalingProgressive& played) { return played.Reset && played.ID == jackpot; };
    return std::ranges::any_of(
        _games, [&](const Game& game) { return std::ranges::any_of(game.Wager.ScalingProgressives, isWon); });
}

std::shared_ptr<void> PyxaWagerRequestsSender::holdBack() {
    auto hold = _hold.lock();
    if (!hold) _hold = hold = std::make_shared<int>();
    return hold;
}

// An earlier run may have ended before it had the answer. A server that answers everything but games isn't waited for.
bool PyxaWagerRequestsSender::isOneUnderWay() const {
    if (_askedAt) return Clock::seconds() < *_askedAt + LONGEST_DOUBT_S;
    return !_games.empty() && _games.front().isFormer;
}

std::int64_t PyxaWagerRequestsSender::credits() const {
    std::int64_t credits = _shown ? -_shown->Wager.cost() : 0;  // its win is still to be shown
    for (const Game& game : _games) credits += game.Wager.Prize - game.Wager.cost();
    return credits;
}

std::int64_t PyxaWagerRequestsSender::experience() const {
    std::int64_t experience = _shown ? _shown->Wager.Bet : 0;
    for (const Game& game : _games) experience += game.Wager.Bet;
    return experience;
}

// Before, what becomes of a game shows in what the server is still to be asked.
bool PyxaWagerRequestsSender::isPlayerKnown() const {
    return _resources->resources().find(ResourcesKeys::CREDITS) != nullptr;
}

// The player has outrun the network: no more games until the server has caught up.
Routine PyxaWagerRequestsSender::holdUntilSent() {
    _isHolding = true;
    _uiLockingSignal->dispatch({.IsShow = true});
    _slotService->incAutospinLocker();
    co_await until([this] { return _games.empty() || _isSessionOver; });
    _slotService->decAutospinLocker();
    _uiLockingSignal->dispatch({.IsShow = false});
    _isHolding = false;
}

Routine PyxaWagerRequestsSender::send() {
    _isSending = true;
    while (!_games.empty() && _errorsInSeries <= MAX_SYNC_ERROR_IN_SERIES) {
        try {
            co_await sendFirst();
        } catch (...) {  // somebody who was told of the game has failed: the next one has to go all the same
            logCurrentException("A booked game has led to an error");
        }
    }
    _isSending = !_games.empty();
}

Routine PyxaWagerRequestsSender::sendFirst() {
    while (!_hold.expired() && !isOneUnderWay()) co_await nextFrame();
    const std::string token = _sessionInfo->sessionToken();
    Game& game = _games.front();
    game.Wager.encrypt(std::to_string(_counter) + token, _secrets->WagerSalt);
    if (!_askedAt) _askedAt = Clock::seconds();
    const auto post = _api->askOnce(game.ID, calls::postWager, game.Wager);
    co_await post;
    const WagerResponse& reply = post->result();

    if (isLost(*post)) {  // the server may have booked the game or not: only the same request again tells
        LogMan::getClassLogger<PyxaWagerRequestsSender>().e("Request error : {0}", {post->error()});
        co_await realSeconds(RETRY_S);
        co_return;
    }
    _askedAt.reset();
    if (reply.Success) {
        claim(reply);
        co_return;
    }
    LogMan::getClassLogger<PyxaWagerRequestsSender>().e("Result error : {0}", {reply.Error});
    if (ResponseCodes::isInvalidToken(reply.Code)) {
        _isSessionOver = true;
        co_await until([&] { return _sessionInfo->sessionToken() != token; });
        _isSessionOver = false;
    } else if (reply.Code == ResponseCodes::ErrorCheat) {
        adjustCounter(reply);
    } else {
        takeBack(reply);
    }
}

void PyxaWagerRequestsSender::claim(const WagerResponse& reply) {
    LogMan::getClassLogger<PyxaWagerRequestsSender>().d("Wager was sent successfully");
    const Game game = std::move(_games.front());
    _games.pop_front();
    _records.drop(game.ID);
    _errorsInSeries = 0;
    _counter++;
    if (isPlayerKnown()) _wagerClaimedSignal->dispatch({game.Wager, reply});
}

// The server has refused a game for good, mostly since it knows of another balance than this device. A loss is
// forgiven. A win the player has seen, so they are told, and its record stays: the next start hands it in again.
void PyxaWagerRequestsSender::takeBack(const WagerResponse& reply) {
    Game game = std::move(_games.front());
    _games.pop_front();
    _errorsInSeries = 0;
    const bool isAbuse = reply.Code == ResponseCodes::ErrorAbuse;
    if (isAbuse) postErrorEvent(ResponseCodes::ErrorAbuse, "Abuse bet", "", "action: abuse or cheat bet");
    const std::int64_t gain = game.Wager.Prize - game.Wager.cost();
    if (isPlayerKnown()) {
        _resources->setResource(ResourcesKeys::CREDITS,
                                isAbuse ? reply.Value + credits() : _resources->getCredits() - gain);
    }
    if (gain <= 0) {
        _records.drop(game.ID);
    } else if (game.Refusal.empty()) {
        game.Refusal = reply.Error.empty() ? "no reason" : reply.Error;
        keep(game);
        _winRefusedSignal->dispatch({game.Wager.Prize, game.Wager.GameKey, game.isFormer});
    }
}

// The server has counted on without us. If that is not all, nothing helps but a new start, or not even that.
void PyxaWagerRequestsSender::adjustCounter(const WagerResponse& reply) {
    postErrorEvent(ResponseCodes::ErrorCheat, "Wager Checksum", "", "action: retry send request");
    _counter++;
    if (++_errorsInSeries <= MAX_SYNC_ERROR_IN_SERIES) return;
    if (_games.front().isFormer) return takeBack(reply);
    postErrorEvent(ResponseCodes::ErrorCheat, "Wager Checksum max sync ",
                   "sync crypted checksum error over max value and ", "action: reboot client");
    _rebootSignal->dispatch();
}

void PyxaWagerRequestsSender::postErrorEvent(std::int32_t code, std::string title, std::string message,
                                             std::string metaData) {
    if (!_analytics) return;
    _analytics->postErrorEvent({.ErrorType = EventErrorType::GameError,
                                .ErrorCode = code,
                                .ErrorTitle = std::move(title),
                                .ErrorMessage = std::move(message),
                                .ErrorMetaData = std::move(metaData)});
}

}  // namespace pyxa
