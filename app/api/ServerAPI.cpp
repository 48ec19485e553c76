#include "app/api/ServerAPI.h"

#include "app/api/BatchSubsystem.h"
#include "app/api/IAnalyticsProvider.h"
#include "app/api/records/EncryptedRequest.h"
#include "app/api/records/Pass.h"
#include "app/api/records/ServerCalls.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "platform/network/IComm.h"

namespace pyxa {
namespace {

ILog& log() {
    static ILog& log = LogMan::getClassLogger<ServerAPI>();
    return log;
}

OrderedMap<std::string, RESTCallSchema> makeSchemas() {
    OrderedMap<std::string, RESTCallSchema> schemas;
    for (const auto calls : {serverCallsV1(), serverCallsV2()}) {
        for (const ServerCall& call : calls) {
            RESTCallSchema schema{std::string(call.Name), call.endpoint(), *enumValue<HttpMethod>(call.Method), {}};
            schema.Headers = {{PASS_HEADER, "{PASS}"}};
            if (!call.BeforeLogin) schema.Headers.push_back({SESSION_TOKEN_HEADER, "{STOKEN}"});
            schemas[schema.Name] = std::move(schema);
        }
    }
    return schemas;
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
    static const OrderedMap<std::string, RESTCallSchema> schemas = makeSchemas();
    const Finally finally{*operation};
    const RESTCallSchema* schema = schemas.find(request.Name);
    if (!schema) {
        fail(*operation, "Could not find schema: " + std::string(request.Name), false);
        co_return;
    }
    // All others go in this very moment: a checksum holds only in the session in which it was made.
    const auto batch = _batch->current();
    while (batch && batch->isOnItsWay(request.Name)) co_await nextFrame();
    if (const auto reply = batch ? batch->take(request.Name) : std::nullopt) {
        read(*operation, *reply);
        operation->finalize();
        co_return;
    }

    log().d("asks for {0}", {schema->Name});
    request.Variables["PASS"] = _secrets ? passOf(*_secrets) : "";
    auto call = _comm->makeRESTRequest(*schema, {.RequestData = std::move(request.Body),
                                                 .RequestID = std::move(request.ID),
                                                 .CustomEnvVars = std::move(request.Variables),
                                                 .URLParams = std::move(request.URLParams),
                                                 .RetriesCount = request.RetriesCount});
    co_await call;
    if (call->isError()) {
        fail(*operation, "Schema " + schema->Name + " request error " + call->error(),
             call->httpErrorStatus().has_value());
    } else if (call->response().empty()) {
        operation->setError("Rest operation " + schema->Name + " null reference response");
    } else {
        const std::int32_t code = read(*operation, call->response());
        if (ResponseCodes::isInvalidToken(code)) {
            _invalidSessionTokenSignal->dispatch({call->tryGetRequestHeader(SESSION_TOKEN_HEADER), code});
        }
    }
    operation->finalize();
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
