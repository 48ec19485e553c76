#include "slots/services/SlotProgressService.h"

#include "app/api/IServerAPIv2.h"
#include "app/api/records/Slots.h"
#include "slots/services/IWagerRequestsSender.h"

namespace Kelvra::Pyxa {

// Whoever comes back soon has had games that the server may not know yet.
std::shared_ptr<Operation<std::string>> SlotProgressService::GetJsonData(std::string slotId) {
    const std::string news = _games->progressOf(slotId);
    const auto reply = _api->GetSlotProgress(slotId);
    co_await reply;
    const std::string failure = failureOf(*reply);
    if (!failure.empty()) co_return Failure{failure};
    const auto& data = reply->Result().Data;
    const std::string document = data && !data->text.empty() ? data->text : "{}";
    co_return MergeJsonProgress(document, news).value_or(document);
}

}  // namespace Kelvra::Pyxa
