#pragma once
#include "app/api/IServerAPIv1.h"
#include "app/api/IServerAPIv2.h"
#include "app/api/InvalidSessionTokenSignal.h"
#include "core/runtime/Service.h"
#include "engine/scene/Task.h"

namespace pyxa {

class BatchSubsystem;
class IAnalyticsProvider;
struct EnvironmentVariableModel;
class CommSubsystem;
struct RESTCall;
struct RESTCallSchema;

// Sends the game's calls to its server.
class ServerAPI : public Service, public IServerAPIv1, public IServerAPIv2 {
    void send(ServerRequest request, std::shared_ptr<Operation<>> operation, ReplyReader read) override;
    Routine exchange(ServerRequest request, std::shared_ptr<Operation<>> operation, ReplyReader read);
    Task<bool> ask(const RESTCallSchema* schema, RESTCall content, std::shared_ptr<Operation<>> operation,
                   ReplyReader read);
    void fail(Operation<>& operation, const std::string& message, bool isHttpError);

    Inject<CommSubsystem> _comm{this};
    Inject<BatchSubsystem> _batch{this};
    Inject<EnvironmentVariableModel> _environment{this};
    Inject<InvalidSessionTokenSignal> _invalidSessionTokenSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
