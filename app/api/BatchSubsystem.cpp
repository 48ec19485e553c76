#include "app/api/BatchSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPIv2.h"
#include "app/api/records/Configuration.h"
#include "app/api/records/ServerCalls.h"
#include "core/logging/LogMan.h"

namespace pyxa {
namespace {

BatchRequestData makeRequest() {
    BatchRequestData request;
    for (const std::string_view name : BATCHED_CALLS) {
        for (const auto calls : {serverCallsV1(), serverCallsV2()}) {
            for (const ServerCall& call : calls) {
                if (call.Name != name) continue;
                request.Requests.push_back({std::string(name), std::string(call.Method), call.path(), "", {}});
            }
        }
    }
    return request;
}

}  // namespace

void BatchSubsystem::startBatch() {
    if (_analytics) _analytics->postFlowEvent({.Step = "game_init_start"});
    if (_config->DisableBatchAPI) return;
    _batch = std::make_shared<Batch>();
    start(makeBatchRequest(_batch));
}

Routine BatchSubsystem::makeBatchRequest(std::shared_ptr<Batch> batch) {
    const auto post = _api->batch(makeRequest());
    co_await post;
    batch->_isPosting = false;
    const std::string failure = failureOf(*post);
    if (failure.empty()) {
        batch->_response = post->result().Data;
    } else {
        LogMan::getClassLogger<BatchSubsystem>().e("Could not post bulk: {0}", {failure});
    }
}

void BatchSubsystem::endBatch() {
    const auto batch = std::exchange(_batch, nullptr);
    if (!batch || !batch->_response || !_analytics) return;
    _analytics->postFlowEvent({.Step = "game_init_finish"});
    _analytics->postFlowEvent({.Step = "loading_finish"});
}

bool BatchSubsystem::Batch::isOnItsWay(std::string_view call) const {
    return _isPosting && std::ranges::count(BATCHED_CALLS, call) > 0;
}

std::optional<std::string> BatchSubsystem::Batch::take(std::string_view call) {
    if (!_response) return std::nullopt;
    for (BatchResponseDataItem& item : _response->Responses) {
        if (item.ID != call) continue;
        if (!item.Body.Success || std::exchange(item.IsExpired, true)) break;
        const std::string& data = item.Body.Data.text;  // none where a feature is off
        return R"({"Success":true,"Code":)" + std::to_string(item.Body.Code) +
               (data.empty() ? "" : R"(,"Data":)" + data) + "}";
    }
    return std::nullopt;
}

}  // namespace pyxa
