/*
 * Keeps a builder for each machine id and runs it on a new child of the given parent, returning
 * the game or an error.
 */
#include "slots/services/SlotRegistry.h"

#include <stdexcept>

namespace Kelvra::Pyxa {

void SlotRegistry::registerSlot(const std::string& slotId, Builder builder) {
    // A second registration under the same id throws rather than replacing the first.
    if (containsSlotId(slotId)) throw std::runtime_error("Configurations map already contains key '" + slotId + "'");
    _builders[slotId] = std::move(builder);
}

std::shared_ptr<Operation<ISlotGame*>> SlotRegistry::build(std::string slotId, SceneObject& parent) const {
    const Builder* builder = _builders.find(slotId);
    if (!builder) co_return Failure{"There is no machine '" + slotId + "'"};
    const Ref<SceneObject> machine = parent.addChild(slotId);
    const auto game = (*builder)(*machine, slotId);
    co_await game;
    if (!game->IsError()) co_return game->Result();
    // The object may have gone while the builder was awaited.
    if (machine) machine->destroy();
    co_return Failure{game->Error()};
}

}  // namespace Kelvra::Pyxa
