#pragma once
#include "app/api/records/Slots.h"
#include "engine/base/OrderedMap.h"
#include "slots/services/ISlotProgressService.h"

namespace pyxa {

// Keeps the machines' progress for one run, for those who play machines without a server.
class StubSlotProgressService : public ISlotProgressService {
public:
    bool IsSilent = false;  // as if the server never answered

    std::shared_ptr<Operation<std::string>> getJsonData(std::string slotId) override {
        auto answer = std::make_shared<Operation<std::string>>();
        if (IsSilent) return answer;
        const std::string* document = _documents.find(slotId);
        answer->setResultDataTyped(document ? *document : "{}");
        answer->finalize();
        return answer;
    }
    void keep(const std::string& slotId, std::string document) { _documents[slotId] = std::move(document); }

private:
    OrderedMap<std::string, std::string> _documents;
};

}  // namespace pyxa
