#pragma once

namespace pyxa {

class ContextLayer;
class WidgetPrefabs;

// Adds the chain of deals. Needs the store.
void addDeals(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace pyxa
