#pragma once

namespace pyxa {

class ContextLayer;

// Adds the tournament beside the reels. Needs the worlds and the inbox.
void addTournament(ContextLayer& layer);

}  // namespace pyxa
