#pragma once

namespace engine {
class Templates;
}

namespace pyxa {

using namespace engine;

class ContextLayer;

// Adds what every run shows, whoever plays: sound and dialogs, the machines, and the screens that the player moves
// through. The session's signals have to be there.
void addShell(ContextLayer& layer, Templates& machines);

}  // namespace pyxa
