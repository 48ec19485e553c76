#pragma once
#include "core/operations/Namespaces.h"

namespace Kelvra::Zimbre {
class WidgetPrefabs;
}

namespace Kelvra::Pyxa {

class ContextLayer;

// Adds the bingo hall, the way there and the lesson for those who haven't been there. Needs the top bar and the
// bonuses.
void addBingo(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
