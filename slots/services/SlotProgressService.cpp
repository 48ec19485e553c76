#include "slots/services/SlotProgressService.h"

#include "app/api/IServerAPIv2.h"
#include "engine/base/Json.h"

namespace Kelvra::Pyxa {

std::shared_ptr<Operation<std::string>> SlotProgressService::GetJsonData(std::string slotId) {
    const auto reply = _api->GetSlotProgress(slotId);
    co_await reply;
    const std::string failure = failureOf(*reply);
    if (!failure.empty()) co_return Failure{failure};
    const auto& data = reply->Result().Data;
    co_return data && !data->text.empty() ? data->text : "{}";
}

// One after another, or an older state might arrive last. Of those that wait only the newest is worth sending.
std::shared_ptr<Operation<>> SlotProgressService::PostJsonData(std::string slotId, std::string modifiedParams) {
    Posts& posts = _posts[slotId];
    const int number = ++posts.last;
    while (posts.isBusy) co_await nextFrame();
    if (number != posts.last) co_return Success{};
    posts.isBusy = true;
    const auto reply = _api->PostSlotProgress(slotId, std::move(modifiedParams));
    co_await reply;
    posts.isBusy = false;
    const std::string failure = failureOf(*reply);
    if (!failure.empty()) co_return Failure{failure};
    co_return Success{};
}

}  // namespace Kelvra::Pyxa
