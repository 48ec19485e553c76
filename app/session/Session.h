#pragma once

namespace pyxa {

class ContextLayer;

// Adds the calls of the server. They go out through IComm.
void addServerAPI(ContextLayer& layer);

// Adds the player's state with its signals and commands. EnvironmentVariableModel has to be bound, too.
void addSession(ContextLayer& layer);

}  // namespace pyxa
