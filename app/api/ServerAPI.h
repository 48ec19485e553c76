/*
 * Takes a request through to a finished operation: send starts exchange, which answers from the
 * batch where it can and otherwise posts, a second time if a new session has come and the request
 * isn't sealed.
 */
#pragma once
#include "app/api/IServerAPI.h"
#include "app/api/InvalidSessionTokenSignal.h"
#include "core/runtime/Service.h"
#include "engine/scene/Task.h"

namespace pyxa {

class BatchSubsystem;
class IAnalyticsProvider;
struct EnvironmentVariableModel;
class CommSubsystem;

// Sends the game's calls to its server.
class ServerAPI : public Service, public IServerAPI {
    void send(ServerRequest request, std::shared_ptr<Operation<>> operation, ReplyReader read) override;
    Routine exchange(ServerRequest request, std::shared_ptr<Operation<>> operation, ReplyReader read);
    Task<bool> post(ServerRequest request, std::shared_ptr<Operation<>> operation, ReplyReader read);
    void fail(Operation<>& operation, const std::string& message, bool isHttpError);

    Inject<CommSubsystem> _comm{this};
    Inject<BatchSubsystem> _batch{this};
    // post compares its STOKEN with the token that the call carried to notice a new login.
    Inject<EnvironmentVariableModel> _environment{this};
    Inject<InvalidSessionTokenSignal> _invalidSessionTokenSignal{this};
    // May be missing, so fail checks it before it reports.
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
