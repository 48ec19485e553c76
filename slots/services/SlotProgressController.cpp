/*
 * Loads and posts a machine's progress as JSON through the progress service. Everything but the
 * service is taken by value, so neither coroutine refers back to the controller.
 */
#include "slots/services/SlotProgressController.h"

#include "core/logging/LogMan.h"

namespace Kelvra::Pyxa {

std::shared_ptr<Operation<>> loadProgress(ISlotProgressService& service, std::string slotID, AnyRecord progress,
                                          std::shared_ptr<bool> isLoaded) {
    const auto document = service.GetJsonData(slotID);
    co_await document;
    std::string error = document->Error();
    if (error.empty()) {
        // Members that the document lacks are kept as they are, so old values have to go first.
        progress.field.clear();
        error = readJson(document->Result(), progress.field, JsonMissing::Keep);
    }
    // Leaves the flag untouched, so after a failed first load GameProgressData() still gives null.
    if (!error.empty()) co_return Failure{"Could not get '" + slotID + "' progress from server. Error: " + error};
    *isLoaded = true;
    co_return Success{};
}

std::shared_ptr<Operation<>> postProgress(ISlotProgressService& service, std::string slotID, std::string json) {
    const auto post = service.PostJsonData(slotID, std::move(json));
    co_await post;
    if (!post->IsError()) co_return Success{};
    LogMan::getClassLogger<ISlotProgressService>().w("Couldn't post '{0}' progress: {1} ", {slotID, post->Error()});
    co_return Failure{post->Error()};
}

}  // namespace Kelvra::Pyxa
