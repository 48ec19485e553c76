#pragma once
#include <functional>

#include "core/operations/Operation.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/SceneObject.h"
#include "slots/services/ISlotGame.h"

namespace Kelvra::Pyxa {

// Every machine by the id under which the lobby and the server know it, and how its engine builds it.
class SlotRegistry {
public:
    // Puts the machine's body into an empty object, as it stands in the lobby.
    using Builder = std::function<std::shared_ptr<Operation<ISlotGame*>>(SceneObject& machine, std::string slotId)>;

    void registerSlot(const std::string& slotId, Builder builder);

    bool containsSlotId(std::string_view slotId) const { return _builders.contains(slotId); }

    // A machine that can't be built leaves nothing behind but the error.
    std::shared_ptr<Operation<ISlotGame*>> build(std::string slotId, SceneObject& parent) const;

private:
    OrderedMap<std::string, Builder> _builders;
};

}  // namespace Kelvra::Pyxa
