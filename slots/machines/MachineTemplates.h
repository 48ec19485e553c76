#pragma once

namespace engine {
class Templates;
}

namespace pyxa {

// Makes every machine available under its id.
void addMachineTemplates(engine::Templates& templates);

}  // namespace pyxa
