#pragma once
#include "app/api/records/Slots.h"
#include "engine/base/OrderedMap.h"
#include "slots/services/ISlotProgressService.h"

namespace Kelvra::Pyxa {

// Keeps the machines' progress for one run, for those who play machines without a server.
class StubSlotProgressService : public ISlotProgressService {
public:
    bool IsSilent = false;  // as if the server never answered

    std::shared_ptr<Operation<std::string>> GetJsonData(std::string slotId) override {
        auto answer = std::make_shared<Operation<std::string>>();
        if (IsSilent) return answer;
        const std::string* document = _documents.find(slotId);
        answer->SetResultDataTyped(document ? *document : "{}");
        answer->finalize();
        return answer;
    }
    std::shared_ptr<Operation<>> PostJsonData(std::string slotId, std::string modifiedParams) override {
        std::string& document = _documents[slotId];
        const auto merged = MergeJsonProgress(document.empty() ? "{}" : document, modifiedParams);
        if (!merged) co_return Failure{"A machine's progress is an object"};
        document = *merged;
        co_return Success{};
    }

private:
    OrderedMap<std::string, std::string> _documents;
};

}  // namespace Kelvra::Pyxa
