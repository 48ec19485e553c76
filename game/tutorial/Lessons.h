#pragma once

namespace pyxa {

class ContextLayer;
class WidgetPrefabs;

// Adds Glim, and what Glim explains. Needs the lobby.
void addLessons(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace pyxa
