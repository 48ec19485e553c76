/*
 * Registers a factory under the name of each entry in titles(). When called, it adds a
 * BaseSlotGame to the given scene object, configures it, injects its services and only then loads
 * its first assets; the result is the game or the loading error.
 */
#include "slots/registry/AllSlots.h"

#include "core/injection/Injector.h"
#include "slots/services/SlotRegistry.h"
#include "slots/engine/game/BaseSlotGame.h"
#include "slots/machines/Titles.h"

namespace Kelvra::Pyxa {
namespace {

using Slots::BaseSlotGame;

std::shared_ptr<Operation<ISlotGame*>> build(const Injector& injector, SceneObject& object,
                                             const Slots::MachineEntry& machine) {
    auto& game = object.add<BaseSlotGame>();
    game.configure(machine);
    injector.Inject(game);
    const auto body = game.loadMinAssets();
    co_await body;
    if (body->IsError()) co_return Failure{body->Error()};
    co_return &game;
}

}  // namespace

void addAllSlots(SlotRegistry& registry, const Injector& injector) {
    for (const Slots::MachineEntry* machine : Slots::titles()) {
        // Keeps a reference and a pointer, so the injector and the entries must live as long as
        // the registry may build machines.
        registry.registerSlot(std::string(machine->Name), [&injector, machine](SceneObject& object, std::string) {
            return build(injector, object, *machine);
        });
    }
}

}  // namespace Kelvra::Pyxa
