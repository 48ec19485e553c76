#pragma once
#include "core/operations/Namespaces.h"

namespace Kelvra::Zimbre {
class WidgetPrefabs;
}

namespace Kelvra::Pyxa {

class ContextLayer;
class Navigation;

// Adds the map, the worlds and all that leads from one to the other, to a run whose player has an account.
void addLobby(ContextLayer& layer, Navigation& navigation, WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
