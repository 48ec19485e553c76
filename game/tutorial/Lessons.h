#pragma once

namespace Kelvra::Zimbre {
class WidgetPrefabs;
}

namespace Kelvra::Pyxa {

class ContextLayer;

// Adds Glim, and what Glim explains. Needs the lobby.
void addLessons(ContextLayer& layer, Zimbre::WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
