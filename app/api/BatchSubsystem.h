#pragma once
#include "app/api/records/Batch.h"
#include "core/runtime/Service.h"

namespace Kelvra::Pyxa {

struct Config;
class IAnalyticsProvider;
class IServerAPIv2;

// Lets the reads that the game makes at its start travel as one request. Each answer is used once; whatever the batch
// can't answer is asked for by itself.
class BatchSubsystem : public Service {
public:
    void StartBatch();
    void EndBatch();

    bool isOnItsWay(std::string_view call) const;            // the batch may answer it soon
    std::optional<std::string> take(std::string_view call);  // the reply as the server would send it alone

private:
    Routine MakeBatchRequest();

    Inject<IServerAPIv2> _api{this};
    Inject<Config> _config{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    bool _isEnable = false;
    bool _isPosting = false;
    std::optional<BatchResponseData> _batchResponse;
};

}  // namespace Kelvra::Pyxa
