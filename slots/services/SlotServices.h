#pragma once

namespace Kelvra::Pyxa {

class ContextLayer;

// Adds all that machines and the lobby need around a game: bets and wins, the way to the server, jackpots, scripted
// spins, levels, celebrations. SharedSecrets have to be bound, too.
void addSlotServices(ContextLayer& layer);

}  // namespace Kelvra::Pyxa
