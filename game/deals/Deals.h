#pragma once
#include "core/operations/Namespaces.h"

namespace Kelvra::Zimbre {
class WidgetPrefabs;
}

namespace Kelvra::Pyxa {

class ContextLayer;

// Adds the chain of deals. Needs the store.
void addDeals(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
