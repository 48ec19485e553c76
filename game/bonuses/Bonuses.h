#pragma once

namespace pyxa {

class ContextLayer;
class WidgetPrefabs;

// Adds all coins that the casino gives away. Needs what addProgress adds.
void addBonuses(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace pyxa
