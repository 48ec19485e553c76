#pragma once
#include <string>

namespace pyxa {

class ContextLayer;
class WidgetPrefabs;

// Adds the coin store with its till, and the VIP tiers that its packages lead to. Purchases that are under way are kept
// in the folder. Needs the top bar.
void addStore(ContextLayer& layer, WidgetPrefabs& widgets, const std::string& folder);

}  // namespace pyxa
