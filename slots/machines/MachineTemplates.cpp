/*
 * Registers a template for each machine under its name; the captured pointer leads to a global
 * entry, which outlives the templates.
 */
#include "slots/machines/MachineTemplates.h"

#include "engine/ui/Templates.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Titles.h"

namespace pyxa {

void addMachineTemplates(engine::Templates& templates) {
    for (const MachineEntry* machine : titles()) {
        templates.add(std::string(machine->Name), [machine](SceneObject& object) { buildMachine(object, *machine); });
    }
}

}  // namespace pyxa
