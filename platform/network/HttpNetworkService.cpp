/*
 * Sends HTTP requests as routines that wait for a connection, then make attempts until one
 * succeeds or the retries are used up. An InetVerifier on the same object finds out whether the
 * network can be reached, and onUpdate turns changes of its status into signals. Knowledge flows
 * back as well: an answer that arrives while disconnected marks the network as verified, and an
 * attempt without an answer asks for a new check. All requests share _lastStatus, which
 * connected() reads.
 */
#include "platform/network/HttpNetworkService.h"

#include "core/logging/LogMan.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"

namespace pyxa {
namespace {

using enum InetVerifierStatus;

ILog& log() {
    static ILog& log = LogMan::getClassLogger<HttpNetworkService>();
    return log;
}

// What an address asks for may be nobody else's business: the token of a gift, a name.
std::string withoutQuery(const std::string& url) {
    return url.substr(0, url.find('?'));
}

// However a request's routine ends, whoever waits for it goes on.
struct Finally {
    NetworkOperation& operation;
    const HttpExchange*& attempt;

    // Runs also when the routine is stopped while it waits. An operation that breakRequest has
    // finalized stays as it is; one with neither a status nor an error gets an error, so that it
    // can't pass for a success.
    ~Finally() {
        attempt = nullptr;
        if (operation.isDone()) return;
        if (operation.response().Status == 0 && !operation.isError()) operation.setError("The request was interrupted");
        operation.finalize();
    }
};

}  // namespace

void HttpNetworkService::construct() {
    _verifier = &object().add<InetVerifier>(_checkHost, _key);
}

std::shared_ptr<NetworkOperation> HttpNetworkService::sendRequest(HttpRequest request, NetworkOperationType type) {
    log().d("Sending request: url = {0}, method = {1}", {withoutQuery(request.URL), request.Method});
    if (request.Method != HttpMethod::GET) {
        // Set once, before the first attempt, so that every retry carries the same ID.
        request.Headers["Pyxa-Request-ID"] = request.ID.empty() ? StringUtil::generateRandomString(24) : request.ID;
    }
    request.Key = keyOf(request.URL);
    auto operation = std::make_shared<NetworkOperation>(std::move(request), type);
    operation->_routine = start(perform(operation));
    return operation;
}

Routine HttpNetworkService::perform(std::shared_ptr<NetworkOperation> operation) {
    const Finally finally{*operation, operation->_attempt};
    const HttpRequest& request = operation->Request;
    if (!connected()) {
        log().w("Can't perform http request operation: no connection. Waiting...");
        // Only the first attempt waits here. Retries go out even if the connection has been lost
        // meanwhile.
        co_await until([this] { return connected(); });
    }
    // With RetriesCount = 2 the attempts run at retries 2, 1 and 0, three in all. Zero or less
    // still gives one attempt.
    for (int retries = request.RetriesCount;; retries--) {
        HttpExchange attempt(request);
        operation->_attempt = &attempt;
        co_await attempt;
        HttpResponse& response = attempt.response();
        if (response.Status != 0 && !connected()) setStatus(NetVerified);
        if (response.Error.empty()) {
            operation->_response = std::move(response);
            co_return;
        }
        // The attempt dies at the end of this pass, and progress() reads through this pointer.
        operation->_attempt = nullptr;
        if (response.Status == 0) _verifier->setStatus(PendingVerification);  // is anybody still there?
        if (retries < 1) {
            fail(operation, response);
            co_return;
        }
        log().w("Request to {0} failed: {1}. Trying again", {withoutQuery(request.URL), response.Error});
        if (request.RetriesIntervalS > 0) co_await realSeconds(request.RetriesIntervalS);
    }
}

void HttpNetworkService::fail(const std::shared_ptr<NetworkOperation>& operation, const HttpResponse& response) {
    log().e("Request to {0} failed: {1}", {withoutQuery(operation->Request.URL), response.Error});
    operation->_response = response;
    operation->setError(response.Error);
    _networkErrorSignal->dispatch({response.Error, response.Status, operation->Request.URL});
}

void HttpNetworkService::breakRequest(NetworkOperation& request) {
    if (request.isDone()) return;
    // Finalized before the stop, or ~Finally would find it unfinished and report an interruption.
    request.finalize();
    request._routine.stop();
}

void HttpNetworkService::forceVerifyConnection() {
    _isForcedVerifying = true;
    // While connected, no new check is asked for: the flag alone makes the next look signal again.
    if (!connected()) _verifier->setStatus(PendingVerification);
}

void HttpNetworkService::forceConnectionLostSignal() {
    setStatus(Offline);
}

void HttpNetworkService::setStatus(InetVerifierStatus status) {
    _verifier->setStatus(status);
    updateConnectionStatus(status);
}

// Looks once a second; only good news can't wait.
void HttpNetworkService::onUpdate() {
    const double now = world().time().unscaledNow;
    const bool isGoodNews = _verifier->status() == NetVerified && !connected();
    if (now < _nextLook && !isGoodNews) return;
    // After a look at 10.0 the next is due at 11.0: a loss at 10.3 is told at 11.0, a recovery at
    // 10.3 in the next update.
    _nextLook = now + TimeToCheckConnection;
    updateConnectionStatus(_verifier->status());
}

void HttpNetworkService::updateConnectionStatus(InetVerifierStatus status) {
    const bool hasChanged = status != _lastStatus || _isForcedVerifying;
    _lastStatus = status;
    // PendingVerification and Mismatch are remembered, so connected() turns false, but they send
    // no signal and leave the forced flag set for the result that follows.
    if (status == PendingVerification || status == Mismatch || !hasChanged) return;
    _isForcedVerifying = false;
    if (status == NetVerified) {
        _connectionRestoredSignal->dispatch();
    } else {
        _connectionLostSignal->dispatch();
    }
}

}  // namespace pyxa
