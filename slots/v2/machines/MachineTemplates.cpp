/*
 * Registers a template for each machine under its name. Those in titles() share one generic way of
 * being built, while those in GameList.h bring their own build function.
 */
#include "slots/v2/machines/MachineTemplates.h"

#include "engine/ui/Templates.h"
#include "slots/v2/machines/Titles.h"

namespace Kelvra::Pyxa::Slot::v2::Slots {

// GameList.h is read twice with different meanings of GAME, so it must not guard against repeated
// inclusion. This pass declares the build functions that the second one calls.
#define GAME(Name)                                                                          \
    namespace Name {                                                                        \
    void build(engine::SceneObject& machine, const Framework::SlotThinConfigAssetV2& look); \
    }
#include "slots/v2/machines/GameList.h"
#undef GAME

void addMachineTemplates(engine::Templates& templates) {
    for (const Title& title : titles()) {
        // Keeps a reference to the title for when the machine is built, so the list behind
        // titles() must live as long as the templates.
        templates.add(std::string(title.Name), [&title](engine::SceneObject& machine) {
            const auto look = Framework::SlotThinConfigAssetV2::of(title.Name);
            Framework::dressMachine(machine.add<Framework::FreeSpinsGameController>(title.createEvaluation()), look);
        });
    }
// GAME(Machine128) adds the template "Machine128", which calls Machine128::build.
#define GAME(Name)                                                         \
    templates.add(#Name, [](engine::SceneObject& machine) {                \
        Name::build(machine, Framework::SlotThinConfigAssetV2::of(#Name)); \
    });
#include "slots/v2/machines/GameList.h"
#undef GAME
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots
