#pragma once
#include "core/operations/Namespaces.h"

namespace Kelvra::Zimbre {
class WidgetPrefabs;
}

namespace Kelvra::Pyxa {

class ContextLayer;

// Adds the films of the house. Needs the lobby.
void addFilms(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
