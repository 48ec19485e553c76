#include "slots/services/PyxaWagerRequestsSender.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPIv2.h"
#include "app/session/IPlayerResources.h"
#include "app/session/SessionInfoModel.h"
#include "core/logging/LogMan.h"
#include "core/signals/FrameworkSignals.h"
#include "core/utility/StringUtil.h"
#include "slots/services/ISlotServiceCommon.h"

namespace Kelvra::Pyxa {
namespace {

constexpr double RETRY_S = 1;

ILog& log() {
    static ILog& log = LogMan::getClassLogger<PyxaWagerRequestsSender>();
    return log;
}

}  // namespace

void PyxaWagerRequestsSender::Construct() {
    _counter = _secrets->WAGER_ENCRYPTION_COUNTER;
}

void PyxaWagerRequestsSender::PostKeptWager() {
    _games.push_back({std::exchange(_shown, std::nullopt).value(), StringUtil::GenerateRandomString(24)});
    if (!_isSending) start(send());
    if (_games.size() > MAX_QUEUE_SIZE && !_isHolding && !_isSessionOver) start(holdUntilSent());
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
    const std::string token = _sessionInfo->SessionToken();
    auto& [wager, id] = _games.front();
    wager.Encrypt(std::to_string(_counter) + token, _secrets->WagerSalt);
    const auto post = _api->PostWager(wager, id);
    co_await post;
    const WagerResponse& reply = post->Result();

    if (post->IsError()) {  // the server may have booked the game or not: only the same request again tells
        log().e("Request error : {0}", {post->Error()});
        co_await realSeconds(RETRY_S);
        co_return;
    }
    if (reply.Success) {
        claim(reply);
        co_return;
    }
    log().e("Result error : {0}", {reply.Error});
    if (ResponseCodes::isInvalidToken(reply.Code)) {
        _isSessionOver = true;
        co_await until([&] { return _sessionInfo->SessionToken() != token; });
        _isSessionOver = false;
    } else if (reply.Code == ResponseCodes::ErrorCheat) {
        adjustCounter();
    } else {
        _games.pop_front();
        if (reply.Code == ResponseCodes::ErrorAbuse) {
            followServer(reply.Value);
        } else {
            _errorsInSeries = 0;
        }
    }
}

void PyxaWagerRequestsSender::claim(const WagerResponse& reply) {
    log().d("Wager was sent successfully");
    const WagerRequestData wager = std::move(_games.front().wager);
    _games.pop_front();
    _errorsInSeries = 0;
    _counter++;
    _wagerClaimedSignal->dispatch({wager, reply});
}

// The server has refused a bet that the player can't have had. Its balance counts, with what was played since.
void PyxaWagerRequestsSender::followServer(std::int64_t credits) {
    postErrorEvent(ResponseCodes::ErrorAbuse, "Abuse bet", "", "action: abuse or cheat bet");
    for (const auto& [wager, id] : _games) credits += wager.Prize - wager.Bet;
    if (_shown) credits -= _shown->Bet;
    _resources->SetResource(ResourcesKeys::CREDITS, credits);
}

// The server has counted on without us. If that is not all, nothing helps but a new start.
void PyxaWagerRequestsSender::adjustCounter() {
    postErrorEvent(ResponseCodes::ErrorCheat, "Wager Checksum", "", "action: retry send request");
    _counter++;
    if (++_errorsInSeries <= MAX_SYNC_ERROR_IN_SERIES) return;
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

}  // namespace Kelvra::Pyxa
