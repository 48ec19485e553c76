#include "slots/machines/MachineTemplates.h"

#include "engine/ui/Templates.h"
#include "slots/machines/Titles.h"

namespace Kelvra::Pyxa::Slots {

#define GAME(Name)                                                                          \
    namespace Name {                                                                        \
    void build(engine::SceneObject& machine, const Slots::SlotThinConfigAsset& look); \
    }
#include "slots/machines/GameList.h"
#undef GAME

void addMachineTemplates(engine::Templates& templates) {
    for (const Title& title : titles()) {
        templates.add(std::string(title.Name), [&title](engine::SceneObject& machine) {
            const auto look = Slots::SlotThinConfigAsset::of(title.Name);
            Slots::dressMachine(machine.add<Slots::FreeSpinsGameController>(title.createEvaluation()), look);
        });
    }
#define GAME(Name)                                                         \
    templates.add(#Name, [](engine::SceneObject& machine) {                \
        Name::build(machine, Slots::SlotThinConfigAsset::of(#Name)); \
    });
#include "slots/machines/GameList.h"
#undef GAME
}

}  // namespace Kelvra::Pyxa::Slots
