#pragma once
#include <string>

namespace pyxa {

class ContextLayer;

// Adds all that machines and the lobby need around a game: bets and wins, the way to the server, jackpots, scripted
// spins, levels, celebrations. SharedSecrets have to be bound, too. In this folder
// lie the games that the server doesn't know yet.
void addSlotServices(ContextLayer& layer, const std::string& folder);

}  // namespace pyxa
