#pragma once

namespace pyxa {

class ContextLayer;
class Navigation;
class WidgetPrefabs;

// Adds the map, the worlds and all that leads from one to the other, to a run whose player has an account.
void addLobby(ContextLayer& layer, Navigation& navigation, WidgetPrefabs& widgets);

}  // namespace pyxa
