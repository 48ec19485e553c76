#include "slots/services/SlotProgressService.h"

#include "app/api/IServerAPI.h"
#include "app/api/records/Slots.h"
#include "slots/services/IWagerRequestsSender.h"

namespace pyxa {

// Whoever comes back soon has had games that the server may not know yet.
std::shared_ptr<Operation<std::string>> SlotProgressService::getJsonData(std::string slotId) {
    const std::string news = _games->progressOf(slotId);
    const auto reply = _api->ask(calls::getSlotProgress, slotId);
    co_await reply;
    if (reply->isError()) co_return Failure{reply->error()};
    const auto& data = reply->result().Data;
    const std::string document = data && !data->text.empty() ? data->text : "{}";
    co_return mergeJsonProgress(document, news).value_or(document);
}

}  // namespace pyxa
