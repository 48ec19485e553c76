#pragma once
#include "core/operations/Operation.h"

namespace Kelvra::Pyxa {

// What machines want to find again next time: one JSON document for each machine and player, kept by the server.
// Machines use it through SlotProgressController.
class ISlotProgressService {
public:
    virtual ~ISlotProgressService() = default;

    virtual std::shared_ptr<Operation<std::string>> GetJsonData(std::string slotId) = 0;  // "{}" where there is none
    virtual std::shared_ptr<Operation<>> PostJsonData(std::string slotId, std::string modifiedParams) = 0;
};

}  // namespace Kelvra::Pyxa
