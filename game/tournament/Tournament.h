#pragma once

namespace Kelvra::Pyxa {

class ContextLayer;

// Adds the tournament beside the reels. Needs the worlds and the inbox.
void addTournament(ContextLayer& layer);

}  // namespace Kelvra::Pyxa
