#pragma once
#include "core/operations/Operation.h"

namespace pyxa {

// What machines want to find again next time: one JSON document for each machine and player. Each game takes its
// changes along to the server.
class ISlotProgressService {
public:
    virtual ~ISlotProgressService() = default;

    virtual std::shared_ptr<Operation<std::string>> getJsonData(std::string slotId) = 0;  // "{}" where there is none
};

}  // namespace pyxa
