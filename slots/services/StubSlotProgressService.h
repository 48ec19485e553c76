#pragma once
#include "app/api/records/Slots.h"
#include "core/injection/Inject.h"
#include "engine/base/OrderedMap.h"
#include "platform/store/LocalDataService.h"
#include "slots/services/ISlotProgressService.h"

namespace pyxa {

// Keeps the machines' progress for those who play machines without a server: on the device if there is room for it,
// else for one run.
class StubSlotProgressService : public Injectable, public ISlotProgressService {
public:
    bool IsSilent = false;  // as if the server never answered

    std::shared_ptr<Operation<std::string>> getJsonData(std::string slotId) override {
        auto answer = std::make_shared<Operation<std::string>>();
        if (IsSilent) return answer;
        const std::string* document = _documents.find(slotId);
        answer->setResultDataTyped(document  ? *document
                                   : _device ? _device->get(keyOf(slotId), std::string("{}"))
                                             : "{}");
        answer->finalize();
        return answer;
    }
    void keep(const std::string& slotId, std::string document) {
        if (_device) _device->set(keyOf(slotId), document);
        _documents[slotId] = std::move(document);
    }

private:
    static std::string keyOf(const std::string& slotId) { return "Progress of " + slotId + " alone"; }

    Inject<LocalDataService> _device{this, InjectionObligationType::Optional};
    OrderedMap<std::string, std::string> _documents;
};

}  // namespace pyxa
