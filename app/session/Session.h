#pragma once

namespace Kelvra::Pyxa {

class ContextLayer;

// Adds the calls of the server, and the player's state with its signals and commands. The way to the network has to be
// bound, too: IComm with its EnvironmentVariableModel.
void addSession(ContextLayer& layer);

}  // namespace Kelvra::Pyxa
