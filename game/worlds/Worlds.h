#pragma once

namespace Kelvra::Pyxa {

class ContextLayer;

// The worlds, their machines and the player's favourites among them.
void addWorlds(ContextLayer& layer);

}  // namespace Kelvra::Pyxa
