/*
 * Answers with a machine's progress by merging the server's document with the progress that the
 * sender of wager requests holds.
 */
#pragma once
#include "core/runtime/Service.h"
#include "slots/services/ISlotProgressService.h"

namespace pyxa {

class IServerAPI;
class IWagerRequestsSender;

class SlotProgressService : public Service, public ISlotProgressService {
public:
    std::shared_ptr<Operation<std::string>> getJsonData(std::string slotId) override;

private:
    Inject<IServerAPI> _api{this};
    Inject<IWagerRequestsSender> _games{this};
};

}  // namespace pyxa
