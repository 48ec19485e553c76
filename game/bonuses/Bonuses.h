#pragma once
#include "core/operations/Namespaces.h"

namespace Kelvra::Zimbre {
class WidgetPrefabs;
}

namespace Kelvra::Pyxa {

class ContextLayer;

// Adds all coins that the casino gives away. Needs what addProgress adds.
void addBonuses(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
