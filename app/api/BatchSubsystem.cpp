/*
 * Fetches a fixed list of reads in one request and hands their answers out one by one. startBatch
 * posts the request, a routine stores what comes back in the shared Batch, and a read can check
 * isOnItsWay and then take its answer. endBatch lets go of the batch, so that later reads find
 * none.
 */
#include "app/api/BatchSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Configuration.h"
#include "core/logging/LogMan.h"

namespace pyxa {
namespace {

BatchRequestData makeRequest() {
    BatchRequestData request;
    for (const std::string_view name : BATCHED_CALLS)
        request.Requests.push_back({std::string(name), "GET", AnyCall{name}.path(), "", {}});
    return request;
}

}  // namespace

void BatchSubsystem::startBatch() {
    if (_analytics) _analytics->postFlowEvent({.Step = "game_init_start"});
    if (_config->DisableBatchAPI) return;
    _batch = std::make_shared<Batch>();
    start(makeBatchRequest(_batch));
}

// The routine holds its own pointer, so the batch outlives an endBatch that comes before the
// answer.
Routine BatchSubsystem::makeBatchRequest(std::shared_ptr<Batch> batch) {
    const auto post = _api->ask(calls::batch, makeRequest());
    co_await post;
    // Cleared after errors too, or isOnItsWay would go on promising an answer that doesn't come.
    batch->_isPosting = false;
    if (post->isError()) {
        LogMan::getClassLogger<BatchSubsystem>().e("Could not post bulk: {0}", {post->error()});
    } else {
        batch->_response = post->result().Data;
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
        // A refused item, or one already used, yields nothing. Only a successful item gets marked
        // here.
        if (!item.Body.Success || std::exchange(item.IsExpired, true)) break;
        const std::string& data = item.Body.Data.text;  // none where a feature is off
        // Code 0 with data [1] gives {"Success":true,"Code":0,"Data":[1]}. Empty data leaves the
        // field out, as a name without a value isn't JSON.
        return R"({"Success":true,"Code":)" + std::to_string(item.Body.Code) +
               (data.empty() ? "" : R"(,"Data":)" + data) + "}";
    }
    return std::nullopt;
}

}  // namespace pyxa
