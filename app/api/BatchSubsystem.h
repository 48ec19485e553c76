#pragma once
#include "app/api/records/Batch.h"
#include "core/runtime/Service.h"

namespace pyxa {

struct Config;
class IAnalyticsProvider;
class IServerAPI;

// Lets the reads that the game makes at its start travel as one request. Each answer is used once; whatever the batch
// can't answer is asked for by itself.
class BatchSubsystem : public Service {
public:
    class Batch {
    public:
        bool isOnItsWay(std::string_view call) const;            // the batch may answer it soon
        std::optional<std::string> take(std::string_view call);  // the reply as the server would send it alone

    private:
        friend class BatchSubsystem;
        bool _isPosting = true;
        std::optional<BatchResponseData> _response;
    };

    void startBatch();
    void endBatch();
    const std::shared_ptr<Batch>& current() const { return _batch; }  // none: each read goes alone

private:
    Routine makeBatchRequest(std::shared_ptr<Batch> batch);

    Inject<IServerAPI> _api{this};
    Inject<Config> _config{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::shared_ptr<Batch> _batch;  // stays with the reads that wait for it
};

}  // namespace pyxa
