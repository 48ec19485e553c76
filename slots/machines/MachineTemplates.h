#pragma once
#include "slots/engine/dress/MachineDress.h"

namespace engine {
class Templates;
}

namespace Kelvra::Pyxa::Slots {

// Makes every machine of the newer engine available under its id. Those of GameList.h build what they show
// themselves; the others are shown by what their mathematics are made of.
void addMachineTemplates(engine::Templates& templates);

}  // namespace Kelvra::Pyxa::Slots
