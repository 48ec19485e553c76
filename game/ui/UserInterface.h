#pragma once

namespace pyxa {

class ContextLayer;
class WidgetPrefabs;

// Adds sound, the layers of the screen and the dialogs that all the game shares, and returns the list
// to which others add theirs. Needs what addSession adds.
WidgetPrefabs& addUserInterface(ContextLayer& layer);

// The widgets alone, for whoever shows them without the game.
void registerSharedWidgets(WidgetPrefabs& widgets);

}  // namespace pyxa
