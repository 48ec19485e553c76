#pragma once

namespace pyxa {

class ContextLayer;
struct SentParameters;

// Adds the calls of the server. They go out through CommSubsystem.
void addServerAPI(ContextLayer& layer);

// Adds the player's state with its signals and commands. EnvironmentVariableModel has to be bound, too. What the casino
// sends as settings outlives the session.
void addSession(ContextLayer& layer, SentParameters& settings);

}  // namespace pyxa
