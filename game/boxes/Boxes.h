#pragma once
#include "core/operations/Namespaces.h"

namespace Kelvra::Zimbre {
class WidgetPrefabs;
}

namespace Kelvra::Pyxa {

class ContextLayer;

// Adds the mini-game: tokens that machines leave on their reels, and the gift boxes that they open. Needs the bonuses.
void addBoxes(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
