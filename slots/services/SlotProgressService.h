#pragma once
#include <map>

#include "core/runtime/Service.h"
#include "slots/services/ISlotProgressService.h"

namespace Kelvra::Pyxa {

class IServerAPIv2;

class SlotProgressService : public Service, public ISlotProgressService {
public:
    std::shared_ptr<Operation<std::string>> GetJsonData(std::string slotId) override;
    std::shared_ptr<Operation<>> PostJsonData(std::string slotId, std::string modifiedParams) override;

private:
    struct Posts {
        int last = 0;  // a number for each
        bool isBusy = false;
    };

    Inject<IServerAPIv2> _api{this};
    std::map<std::string, Posts> _posts;  // by machine
};

}  // namespace Kelvra::Pyxa
