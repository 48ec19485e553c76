#pragma once
#include "core/operations/Namespaces.h"

namespace engine {
class Templates;
}

namespace Kelvra::Pyxa {

class ContextLayer;

// Adds what every run shows, whoever plays: sound and dialogs, the machines, and the screens that the player moves
// through. The session's signals have to be there.
void addShell(ContextLayer& layer, Templates& machines);

}  // namespace Kelvra::Pyxa
