#pragma once

namespace engine {
class Templates;
}

namespace Kelvra::Pyxa::Slots {

// Makes every machine available under its id.
void addMachineTemplates(engine::Templates& templates);

}  // namespace Kelvra::Pyxa::Slots
