#pragma once

namespace pyxa {

class ContextLayer;
class WidgetPrefabs;

// Adds the films of the house. Needs the lobby.
void addFilms(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace pyxa
