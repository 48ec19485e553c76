#include "app/api/ServerAPI.h"

#include "app/api/BatchSubsystem.h"
#include "app/api/IAnalyticsProvider.h"
#include "app/api/records/Configuration.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"
#include "platform/network/CommSubsystem.h"

namespace pyxa {
namespace {

constexpr double longestLogin = 10;  // seconds

ILog& log() {
    static ILog& log = LogMan::getClassLogger<ServerAPI>();
    return log;
}

// The configuration is asked of another host: it names the one that answers everything else.
RESTCallSchema schemaOf(const AnyCall& call) {
    const std::string host = call.Name == calls::getConfig.Name ? "{CFG_SRV_HOST}" : "{HOST}";
    RESTCallSchema schema{std::string(call.Name), host + call.path(), *enumValue<HttpMethod>(call.Method), {}};
    if (!call.BeforeLogin) schema.Headers = {{SESSION_TOKEN_HEADER, "{STOKEN}"}};
    return schema;
}

// However a call's routine ends, whoever waits for the reply goes on.
struct Finally {
    Operation<>& operation;

    ~Finally() {
        if (operation.isDone()) return;
        if (!operation.isError()) operation.setError("The call was interrupted");
        operation.finalize();
    }
};

}  // namespace

void ServerAPI::send(ServerRequest request, std::shared_ptr<Operation<>> operation, ReplyReader read) {
    start(exchange(std::move(request), std::move(operation), read));
}

Routine ServerAPI::exchange(ServerRequest request, std::shared_ptr<Operation<>> operation, ReplyReader read) {
    const Finally finally{*operation};
    // All others go in this very moment: a checksum holds only in the session in which it was made.
    const auto batch = _batch->current();
    while (batch && batch->isOnItsWay(request.Call.Name)) co_await nextFrame();
    if (const auto reply = batch ? batch->take(request.Call.Name) : std::nullopt) {
        read(*operation, *reply);
        operation->finalize();
        co_return;
    }

    log().d("asks for {0}", {request.Call.Name});
    const bool hasNewSession = co_await post(request, operation, read);
    if (hasNewSession && !request.IsSealed) co_await post(request, operation, read);
    operation->finalize();
}

// Tells whether the session had ended and the player has another by now. Mostly the computer has slept for a night, and
// whoever presses something at once shouldn't notice.
Task<bool> ServerAPI::post(ServerRequest request, std::shared_ptr<Operation<>> operation, ReplyReader read) {
    const std::string name(request.Call.Name);
    const auto call = _comm->makeRESTRequest(schemaOf(request.Call), {.RequestData = std::move(request.Body),
                                                                      .RequestID = std::move(request.ID),
                                                                      .URLParams = std::move(request.Variables),
                                                                      .RetriesCount = request.Call.Retries});
    co_await call;
    if (call->isError()) {
        fail(*operation, "Schema " + name + " request error " + call->error(), call->httpErrorStatus().has_value());
        co_return false;
    }
    if (call->response().empty()) {
        operation->setError("Rest operation " + name + " null reference response");
        co_return false;
    }
    const std::int32_t code = read(*operation, call->response());
    if (!ResponseCodes::isInvalidToken(code)) co_return false;
    const auto token = call->tryGetRequestHeader(SESSION_TOKEN_HEADER);
    _invalidSessionTokenSignal->dispatch({token, code});
    // Also after another call's login, which has replaced the session before this one came.
    const auto isRenewed = [this, token] { return _environment->Variables["STOKEN"] != token; };
    co_return co_await WaitUntilWithTimeout(isRenewed, longestLogin);
}

void ServerAPI::fail(Operation<>& operation, const std::string& message, bool isHttpError) {
    log().e("{0}", {message});
    operation.setError(message);
    if (!isHttpError || !_analytics) return;
    _analytics->postErrorEvent({.ErrorType = EventErrorType::ServerError,
                                .ErrorCode = CmdErrorCodes::HTTP_ERROR,
                                .ErrorTitle = "perform request http error",
                                .ErrorMessage = message});
}

}  // namespace pyxa
