#pragma once

namespace pyxa {

class ContextLayer;

// The worlds, their machines and the player's favourites among them.
void addWorlds(ContextLayer& layer);

}  // namespace pyxa
